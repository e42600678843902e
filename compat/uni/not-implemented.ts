// Page code runs on other platforms, too, and calls what only those have. It gets a line in the
// console, and none of its callbacks.

export const notImplementedApi = (name: string) => () =>
  console.error(`uni API \`${name}\` is not yet implemented intouni2dravo`)

export const notImplementedCall = (name: string) =>
  console.error(`API \`${name}\` is not yet implemented into uni2dravo`)
