import { hasSucceeded, request } from '@/vrn-api/app/request'
import { TOOL_LIST_PATH, TOOLBOX_SERVICE } from '@/vrn-services/model/toolbox/names'
import type { CatalogueAnswer } from '@/vrn-services/model/toolbox/records'

/** A good answer, or nothing. */
export async function queryToolList() {
  try {
    const answer = await request<CatalogueAnswer | undefined>(TOOL_LIST_PATH)
    if (hasSucceeded(answer) && answer?.open_tool_first_list) return answer
    console.log('main page, getMiniProgramList fail ', answer)
  } catch (error) {
    console.log('main page, getMiniProgramList error ', error)
  }
}

interface AuthorizeAnswer {
  retcode?: string | number
  authorize_token?: string
  /** For how many ms the token holds. */
  expire_time?: number
}

/** A good answer, or nothing. It holds a secret: never log it. */
export async function thirdAuthorize(third_app_id: string) {
  const answer = await request<AuthorizeAnswer | undefined>(
    `/fbp/dp/v1/${TOOLBOX_SERVICE}.ThirdAuthorize`,
    { third_app_id, grant_permissions: ['bind'] },
    // The request client has logged a failure.
  ).catch(() => undefined)
  return hasSucceeded(answer) ? answer : undefined
}
