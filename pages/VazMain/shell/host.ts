/*
 * Asks the host to open pages, mini programs and the share panel without keeping the caller
 * waiting. What the host can refuse goes through askHost, which reports a refusal under the
 * failure name it was given and hands a rejected call to handleError. Going back expects no
 * answer.
 */
import { DravoBridge } from '@/vrn-api/app/dravo-bridge'
import type { ToolItem } from '@/vrn-services/model/toolbox/records'
import { reportFailure } from './reports'
import { handleError } from './errors'

export interface HostAnswer {
  retcode?: string | number
  retmsg?: string
  data?: any
}

/** An empty code is a good one. */
export const isGoodAnswer = (answer?: HostAnswer | null) =>
  Boolean(answer) && ['', '0'].includes(String(answer!.retcode ?? ''))

/** Nobody waits for the answer; a refusal is reported. */
export function askHost(method: string, params: object, failure: string, info = '') {
  DravoBridge.invokeWithPromise('yg', method, params)
    .then((answer: HostAnswer) => {
      if (!isGoodAnswer(answer)) reportFailure(failure, `${info}ret: ${answer?.retcode ?? ''}`)
    })
    .catch(handleError)
}

export const openWebPage = (url: string) =>
  askHost('navigateTo', { url }, 'openH5Failed', `url: ${url}, `)

/**
 * The host gets only the program; the tool's own fields serve the failure text.
 */
export const openMiniApp = (program: object, { tool_app_id = '', tool_url = '' }: ToolItem) =>
  askHost(
    'openMiniApp',
    program,
    'openYGMiniProgramFailed',
    `appid:${tool_app_id}, pagePath:${tool_url}, `,
  )

export const showSharePanel = (config: object) =>
  askHost('showSharePanel', config, 'shareFailed', `params: ${JSON.stringify(config)}, `)

export const goBack = () => DravoBridge.invokeWithoutResult('yg', 'navigateBack', {})
