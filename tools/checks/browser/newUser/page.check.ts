// The visitors' home page from top to bottom.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TRADING_DAY } from '../../../../host/circumstances'
import { complaintsOf, drag, openPreview, takePicture, whenStill, type Phone } from '../preview'

/** The placements are asked for in the older way, which says so. */
const OLDER_QUERY = /getDPList/

async function visit(phone: Phone) {
  const { page } = await openPreview('newUser', { user: 'visitor', time: TRADING_DAY, ...phone })
  const screen = page.locator('#screen')
  const find = (text: string) => screen.getByText(text, { exact: true }).first()
  const missing: string[] = []
  // For a drawing that isn't there the preview answers with its own page.
  page.on('response', (response) => {
    const isPage = response.headers()['content-type']?.includes('html')
    if (isPage && response.url().includes('/images/')) missing.push(response.url())
  })
  await find('精选稳健理财').waitFor()

  const end = find('市场有风险，投资需谨慎')
  const toEnd = async () => (await end.boundingBox())!.y
  let before = Infinity
  for (let screens = 1; (await whenStill(page, toEnd)) < before; screens++) {
    before = await toEnd()
    await takePicture(page, `newUser/${phone.platform}-${screens}`)
    await drag(screen, 0, -380)
  }
  assert(before < 700, 'the end comes into view')

  await find('还信用卡').click()
  await page.getByText('The app asks for the login').waitFor()
  const complaints = complaintsOf(page).filter({ hasNotText: OLDER_QUERY })
  assert.deepEqual([...(await complaints.allTextContents()), ...missing], [])
}

test('people without a login see all of it, and every link offers them one', async () => {
  await Promise.all([visit({ platform: 'ios' }), visit({ platform: 'android', width: 430 })])
})
