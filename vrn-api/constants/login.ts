/**
 * Gives two login states the numeric codes that stand for them.
 */
export const LoginState = { success: 1, logining: -10001 } as const
