export interface RequestOptions {
  /** RPC calls are always posted. */
  method?: string
  /** Another name of `method`. */
  type?: string
  /** In ms. */
  timeout?: number
  /** It changes something on the servers, so even an answer that the phone has slept over counts. */
  isEdit?: boolean
  headers?: Record<string, string>
  /** False keeps the login data back even from our own hosts. */
  withCredentials?: boolean
  /**
   * Takes the login that the page has, if any, and doesn't mind when it has expired. Only an older
   * client may say so.
   */
  skipLogin?: boolean
  /** Sends the call as it is: without login data and the fields that our servers expect. */
  ignoreLoginInfo?: boolean

  /** Answers from the response cache when it can, and keeps good answers there. */
  cache?: boolean
  /** How long an answer is kept, in ms. */
  cacheTime?: number
  /** Keeps answers with an error code, too. */
  forceCache?: boolean
  cachePolicy?: CachePolicy

  /** Any of the three set to false, here or among the parameters, shows people what went wrong. */
  ignoreError?: boolean
  ignoreAllError?: boolean
  ignore_error?: boolean
  /** What the error box shows instead of the answer's own texts. */
  errModalOptions?: Record<string, unknown>
  /** After a failure that was shown, answers code and message instead of an empty record. */
  shouldHandleRet?: boolean
  /** For the other platforms; the app never shows that a call is under way. */
  hideLoading?: boolean

  /** Moves a full address to the host that the page stands on. */
  adaptiveOrigin?: boolean
  /** Sends JSON instead of a form. */
  shouldStringify?: boolean
  /** False leaves out the field that asks for JSON. */
  useJson?: boolean
  /** Leaves the address as it is: no random number against caches, no token. */
  skipRandomToken?: boolean
}

export const CachePolicy = { Readonly: 0, Readwrite: 1, Writeonly: 2 } as const
export type CachePolicy = (typeof CachePolicy)[keyof typeof CachePolicy]

export type Params = Record<string, any>

/** A call as page code made it. It stays untouched, so that it can be sent again. */
export interface Call {
  url: string
  params: Params
  options: RequestOptions
}

export const showsErrors = ({ params, options }: Call) =>
  [options, params].some(
    ({ ignoreError, ignoreAllError, ignore_error }) =>
      ignoreError === false || ignoreAllError === false || ignore_error === false,
  )

/** What of an address may stand in logs: no query. */
export const toLogName = (url: string) => url.split(/[?#]/, 1)[0]
