/*
 * Works the samples of the native views with mouse, wheel, touch and keyboard, then compares the
 * reports in each sample's log and the places of its views with what is expected. A test opens one
 * sample through openSample, acts on it, and waits until the log or a position fits. Positions are
 * mostly measured before the action and checked as shifts from there. The waterfall test expects
 * other figures when twin.suffix is set, so the suffix has to be in place before the tests run.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { isDeepStrictEqual } from 'node:util'
import type { Locator } from 'playwright-core'
import { drag, openPreview, takePicture, twin, type Phone } from './preview'

const PATIENCE = 15_000

/** Waits until a reading is as expected. */
async function becomes<T>(read: () => Promise<T>, expected: T) {
  const end = Date.now() + PATIENCE
  while (!isDeepStrictEqual(await read(), expected) && Date.now() < end) {
    await new Promise((resolve) => setTimeout(resolve, 50))
  }
  // Reads once more, so a timeout fails with the difference between the two values. The expected
  // state has to last: one that passes between the two readings fails here.
  assert.deepEqual(await read(), expected)
}

async function frameOf(view: Locator) {
  const { x, y, width, height } = (await view.boundingBox())!
  // Rounded to whole pixels so that the tests can compare frames strictly. A view without a box
  // has already thrown in the line above.
  const [left, top] = [Math.round(x), Math.round(y)]
  return { left, top, width: Math.round(width), height: Math.round(height) }
}

const leftOf = async (view: Locator) => (await frameOf(view)).left
const topOf = async (view: Locator) => (await frameOf(view)).top

async function openSample(name: string, phone?: Phone) {
  const { page } = await openPreview('natives', phone)
  const screen = page.locator('#screen')
  const show = (name: string) => screen.getByRole('tab', { name }).click()
  // An empty log gives an empty list, as the filter drops the empty piece that split leaves.
  const heard = async () => (await screen.getByRole('log').innerText()).split(' › ').filter(Boolean)
  // The first sample has had its say before another one starts.
  await becomes(heard, ['page 1'])
  await show(name)
  return {
    page,
    screen,
    show,
    heard,
    find: (text: string) => screen.getByText(text, { exact: true }),
    press: (name: string) => screen.getByRole('button', { name }).click(),
    // Compares the whole log of the sample, so a report that comes twice or out of order fails.
    // hearsLast looks at the newest report only, for tests where the earlier ones don't matter.
    hears: (...reports: string[]) => becomes(heard, reports),
    hearsLast: (report: string) => becomes(async () => (await heard()).at(-1), report),
  }
}

/** Puts a finger on a view and moves it; it stays down. */
async function hold(view: Locator, dx: number, dy: number) {
  const { mouse } = view.page()
  const { left, top, width, height } = await frameOf(view)
  await mouse.move(left + width / 2, top + height / 2)
  await mouse.down()
  // Moves in small steps, as a finger would. The caller has to lift the mouse button, and can
  // measure the view before doing so.
  await mouse.move(left + width / 2 + dx, top + height / 2 + dy, { steps: 12 })
}

test('a swipe snaps to the next page and reports it once', async () => {
  const { find, hears } = await openSample('Pager')
  const middle = await leftOf(find('Page 1'))
  await drag(find('Page 1'), -220)
  await hears('page 1', 'dragging', 'settling', 'page 2', 'idle')
  assert.equal(await leftOf(find('Page 2')), middle)
})

test('a pager follows a finger, and comes back from a short drag', async () => {
  const { find, hears, page } = await openSample('Pager')
  const middle = await leftOf(find('Page 1'))
  await hold(find('Page 1'), -68, 0)
  // The finger goes 68 and the page 60: the first 8 pixels are spent before the pager starts to
  // follow.
  assert.equal(await leftOf(find('Page 1')), middle - 60)
  // Resting, the finger throws nothing.
  await page.waitForTimeout(200)
  await page.mouse.up()
  await hears('page 1', 'dragging', 'settling', 'idle')
  assert.equal(await leftOf(find('Page 1')), middle)
})

test('a pager turns to its current page, whatever the wheel does meanwhile', async () => {
  const { find, hears, hearsLast, page, press } = await openSample('Pager')
  const { left, top } = await frameOf(find('Page 1'))
  await press('Next')
  await page.mouse.move(left, top)
  for (let turn = 0; turn < 5; turn++) await page.mouse.wheel(20, 0)
  // Turned by a button, the pager names the new page before it settles; after a swipe the name
  // comes later. No "dragging" may appear, so the wheel's 100 pixels don't count as a drag.
  await hears('page 1', 'page 2', 'settling', 'idle')
  assert.equal(await leftOf(find('Page 2')), left)
  await press('Jump to the last')
  await becomes(() => leftOf(find('Page 4')), left)
  await hearsLast('page 4')
})

test('a pager takes a swipe of a real finger', async () => {
  const { find, hears, page } = await openSample('Pager')
  const { left, top: y } = await frameOf(find('Page 1'))
  // Playwright's mouse sends no touches, so they go to the browser through a DevTools session. Six
  // moves of 40 pixels make a swipe of 240, and the closing touchEnd must carry an empty list of
  // points.
  const session = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove', dx: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: left + 150 + dx, y }] })
  await touch('touchStart', 0)
  for (let dx = -40; dx >= -240; dx -= 40) await touch('touchMove', dx)
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await hears('page 1', 'dragging', 'settling', 'page 2', 'idle')
})

test('a header follows the pull, stays open while it refreshes, and collapses', async () => {
  const { find, hears, page } = await openSample('List')
  const top = await topOf(find('Row 1'))
  await hold(find('Row 1'), 0, 208)
  await find('Let go to refresh').waitFor()
  // Of the 208 pixels, 8 are spent before the drag begins, and the row follows the remaining 200
  // at half the distance: 100.
  assert.equal(await topOf(find('Row 1')), top + 100)
  await page.mouse.up()
  await hears('idle', 'pulling', 'released')
  await find('Row 21').waitFor()
  // Row 21 standing exactly where Row 1 stood shows both that the refresh brought it and that the
  // header has collapsed.
  await becomes(() => topOf(find('Row 21')), top)
})

test('a list tells of rows that leave and of its end, where a footer brings more', async () => {
  const { find, hears, press } = await openSample('List')
  const stuck = await topOf(find('20 rows · this line sticks'))
  await press('To the end')
  await hears('row 1 is out of sight', 'end reached')
  assert.equal(await topOf(find('20 rows · this line sticks')), stuck)
  // The list is already at its end, so pulling further up draws out the footer, and letting go
  // brings rows 21 to 40.
  await drag(find('Row 19'), 0, -200)
  await hears('row 1 is out of sight', 'end reached', 'footer released')
  await find('Row 40').waitFor()
  await press('To the top')
  // Row 1 lies under the sticking line while the list is scrolled, so being below that line again
  // means the list is back at the top.
  await becomes(async () => (await topOf(find('Row 1'))) > stuck, true)
})

test('a wrapper refreshes by a pull or on demand, and the list in it scrolls', async () => {
  const { find, hears, page, press } = await openSample('Refresh')
  const top = await topOf(find('Row 1'))
  await drag(find('Row 1'), 0, 200)
  await hears('refresh')
  await becomes(() => topOf(find('Row 21')), top)
  await press('Refresh now')
  await becomes(() => topOf(find('Row 22')), top)
  // Row 1 is still there after both refreshes, which put their rows in front of it. Hovering also
  // places the mouse over the list, so that the wheel reaches it.
  await find('Row 1').hover()
  await page.mouse.wheel(0, 5000)
  await hears('refresh', 'refresh', 'end reached')
})

test('a waterfall fills its shorter column and grows at both ends', async () => {
  const { find, hears, hearsLast, press } = await openSample('Waterfall')
  // The text sits inside the card, so the frame is taken from its parent.
  const card = (number: number) => frameOf(find(`Card ${number}`).locator('..'))
  const [first, second, third, wide] = await Promise.all([1, 2, 3, 5].map(card))
  assert.ok(first.top > (await topOf(find('20 cards below a banner'))))
  assert.deepEqual([second.top, third.left], [first.top, second.left])
  // Card 3 goes under card 2, whose column is the shorter one, with a gap of 8. With card 2 at 100
  // and 150 high, card 3 starts at 258.
  assert.equal(third.top, second.top + second.height + 8)
  // On the previous generation no item spans all columns.
  assert.equal(wide.width, twin.suffix ? first.width : 375 - 2 * 16)
  if (!twin.suffix) assert.equal(wide.left, first.left)

  await press('What is seen?')
  await hears(`items 0 to ${twin.suffix ? 8 : 7} are seen`)
  await drag(find('Card 1'), 0, 200)
  await becomes(async () => (await card(21)).top, first.top)
  await press('Refresh now')
  await becomes(async () => (await card(22)).top, first.top)
  await press('To the end')
  await hearsLast('end reached')
  // Numbers run on: 20 cards at first, 21 and 22 from the two refreshes, and 20 more at the end
  // make 42.
  await find('Card 42').waitFor()
})

test('an animation moves its view and tells of start and end', async () => {
  const { hears, press, screen } = await openSample('Motion')
  const box = screen.getByLabel('Slides')
  const left = await leftOf(box)
  await press('Slide')
  await hears('start', 'end')
  assert.equal(await leftOf(box), left + 240)
  await press('Slide')
  await hears('start', 'end', 'start', 'end')
})

test('loops stand still while they are paused', async () => {
  const { page, press, screen } = await openSample('Motion')
  const boxes = ['Turn', 'Scale', 'Fade', 'Colour'].map((name) => screen.getByLabel(name))
  // A moving box has its inline style rewritten, so two readings 300 ms apart differ for a box in
  // motion and agree for one at rest.
  const looks = () => Promise.all(boxes.map((box) => box.getAttribute('style')))
  async function countMoving() {
    const before = await looks()
    await page.waitForTimeout(300)
    return (await looks()).filter((look, index) => look !== before[index]).length
  }
  assert.equal(await countMoving(), 0)
  await press('Play')
  await becomes(countMoving, 4)
  await press('Pause')
  await becomes(countMoving, 0)
  await press('Play')
  await becomes(countMoving, 4)
})

test('typing reaches the page, and the page reaches the field', async () => {
  const { find, hearsLast, page, press, screen } = await openSample('Elements')
  const field = screen.getByPlaceholder('Your name')
  await field.click()
  // The field keeps the first 12 characters, "Ada Lovelace", and the line break at the end presses
  // Enter. In the note below a line break is kept and counts as a letter.
  await page.keyboard.type('Ada Lovelace, Countess\n')
  await hearsLast('entered Ada Lovelace')
  await screen.getByPlaceholder('A note').click()
  await page.keyboard.type('a\nb')
  await find('Hello, Ada Lovelace. Your note has 3 letters.').waitFor()
  await press('Read')
  await hearsLast('holds "Ada Lovelace"')
  await press('Clear')
  await becomes(() => field.inputValue(), '')
  await press('Focus')
  await field.and(page.locator(':focus')).waitFor()
})

test('a dialog covers the page until it is closed', async () => {
  const { find, hearsLast, page, press, screen } = await openSample('Elements')
  // Measured before the dialog opens, to click later on the spot where the tab lies. A click
  // through the tab's locator would wait for it to be uncovered, whereas the bare mouse hits the
  // mask.
  const tab = await frameOf(find('Pager'))
  const top = await topOf(find('Fields'))
  await press('Open a dialog')
  await hearsLast('shown')
  assert.deepEqual(await frameOf(screen.locator('.modal')), await frameOf(screen))
  await drag(find('A dialog'), 0, -200)
  assert.equal(await topOf(find('Fields')), top)
  await page.mouse.click(tab.left + 5, tab.top + 5)
  await hearsLast('closed by the mask')
  await find('A dialog').waitFor({ state: 'detached' })

  await press('Open a dialog')
  await hearsLast('shown')
  await page.locator('[data-action=back]').dispatchEvent('click')
  await hearsLast('closed by the back key')
})

test('pictures and web pages tell when they are there', async () => {
  const { heard, screen } = await openSample('Elements')
  await screen.frameLocator('iframe').getByText('A web page').waitFor()
  const about = async (word: string) => (await heard()).filter((report) => report.includes(word))
  await becomes(() => about('web page'), ['web page starts', 'web page is there'])
  // The two pictures may answer in either order, so their reports are sorted first. For the web
  // page the order matters and is kept.
  await becomes(async () => (await about('picture')).sort(), ['no picture', 'picture 48 wide'])
})

test('a view that scrolls sideways tells drags from taps and long presses', async () => {
  const { find, heard, hearsLast, page } = await openSample('Elements')
  // Two reports from the web page and two from the pictures have to be in first; a late one would
  // take the place of the last report that is checked below.
  await becomes(async () => (await heard()).length, 4)
  await find('Fields').hover()
  await page.mouse.wheel(0, 5000)
  await find('Tile 1').click()
  await hearsLast('tile 1')
  await hold(find('Tile 2'), 0, 0)
  await hearsLast('tile 2 held')
  await page.mouse.up()
  const left = await leftOf(find('Tile 3'))
  await hold(find('Tile 3'), -108, 0)
  assert.equal(await leftOf(find('Tile 3')), left - 100)
  await page.mouse.up()
  await find('Web view').click()
  // The last report is still that of tile 2, so dragging tile 3 by 108 pixels moved the row but
  // didn't count as a tap.
  await hearsLast('tile 2 held')
})

const looks: Record<string, Phone> = {
  'ios-day': { platform: 'ios' },
  'android-night': { platform: 'android', width: 430, night: true },
}

for (const [look, phone] of Object.entries(looks)) {
  test(`pictures are kept of the native views, ${look}`, async () => {
    const { find, page, press, screen, show } = await openSample('Pager', phone)
    // The names come from the tabs themselves, so a new sample gets its picture too. The steps
    // after the loop need the sample with the fields, which therefore has to be the last tab.
    for (const name of await screen.getByRole('tab').allInnerTexts()) {
      await show(name)
      await takePicture(page, `natives-${look}-${name.toLowerCase()}`)
    }
    await find('Fields').hover()
    await page.mouse.wheel(0, 5000)
    await takePicture(page, `natives-${look}-elements-below`)
    await press('Open a dialog')
    await takePicture(page, `natives-${look}-dialog`)
    // The list beside the phone has what a native view couldn't take.
    assert.deepEqual(await page.getByText('[native view]').allTextContents(), [])
  })
}
