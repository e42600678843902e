/** First in the document, so that the page's own rules win over equals. */
export function writeStyle(id: string, css: string): void {
  let style = document.getElementById(id)
  if (!style) {
    style = document.createElement('style')
    style.id = id
    document.documentElement.insertBefore(style, document.documentElement.firstChild)
  }
  style.textContent = css
}
