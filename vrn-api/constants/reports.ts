/** The kinds of events that click and exposure reports may name in `evt`. */
export const ReportEventKinds: readonly string[] = [
  'brow',
  'click',
  'close',
  'double_click',
  'long_tap',
  'scroll',
  'focus',
  'blur',
  'media',
  'input',
  'timestay',
]

/** How reports say what the host has stored of the person, under "VRN_USER_TYPE". */
export const UserTypes: Record<string, string | undefined> = { is_new_user: '1', is_vrn_user: '2' }

/** How long a report may take, in ms. */
export const REPORT_TIMEOUT = 1000

/** On these versions of Android pages report neither that they are shown nor what comes into view. */
export const SILENT_ANDROIDS: readonly string[] = [
  '5.1',
  '5.1.1',
  '5.0.2',
  '6.0',
  '6.0.1',
  '7.0',
  '7.1.1',
  '7.1.2',
]

/** What error and business reports may name in `logtype`. */
export const LogType = {
  APP: 'app',
  SDK: 'sdk',
  AJAX: 'ajax',
  HTTP: 'http',
  CGI: 'cgi',
  CMD_CGI: 'cmdcgi',
  LOGIN: 'login',
  PAY: 'pay',
  DRAW: 'draw',
  BUSINESS: 'business',
  ONERROR: 'onerror',
  UNKNOWN_ERROR: 'unknowerror',
  UNHANDLED_REJECTION: 'unhandledrejection',
  CGI_MONITOR: 'cgi_monitor',
} as const
export type LogType = (typeof LogType)[keyof typeof LogType]
