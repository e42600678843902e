// What stands above the home page's feed.
import type { Sample } from '../sample'

const EXISTING = '100000000102'
const NEW = '100000000122'

/**
 * The theme also makes the plan's id, so it must be unique among the boards: theme 4 gives plan
 * 29004 and is sent as the text '4'. Theme 6 expects a different last text from 4 and 5.
 */
const board = (name: string, theme: number, places?: Sample['places']): Sample => ({
  name: `board-${name}`,
  planId: 29000 + theme,
  contents: [{ componentId: 290, base: { theme: String(theme) } }],
  places,
  lastText: theme === 6 ? '股市行情' : '债市晴雨',
})

/**
 * The default place for a mark. Two marks share it, while halvek passes a position on the new
 * users' page.
 */
const MARKS = { page: EXISTING, position: '1000000001020118' }

/** The page reads one record of these positions: the next mark shows when one has been tapped. */
const mark = (code: string, planId: number, redDotType: number, place = MARKS): Sample => ({
  name: `shortcut-mark-${code}`,
  planId,
  contents: [{ componentId: 601, base: { code, redDotType } }],
  places: [place],
  openedBy: 'nothing',
})

/**
 * isDefaultWord is a list of texts, and a word may carry several, as 短债基金 does with 1 and 3.
 */
const word = (sHotWord: string, iPriority: number, isDefaultWord = ['1']) => ({
  sHotWord,
  iPriority,
  isDefaultWord,
  sPlatform: ['1'],
})

/**
 * The hot words are listed with priority 2 before 1, so the order of the table isn't that of
 * iPriority. Their component id, 164, is also that of the new user's fund card, whose base is
 * quite different.
 */
export const HOME_WIDGETS: Sample[] = [
  board('bonds-and-stocks', 4, [{ page: EXISTING, position: '1000000001020003' }]),
  board('bonds', 5),
  board('stocks', 6, [{ page: NEW, position: '1000000001220073' }]),
  mark('huangjin', 60111, 1),
  mark('dingtou', 60112, 4),
  mark('halvek', 60113, 2, { page: NEW, position: '1000000001220129' }),
  {
    name: 'hot-words',
    planId: 16401,
    contents: [
      {
        componentId: 164,
        base: {
          table: [
            word('红利低波', 2),
            word('黄金ETF联接', 1),
            word('短债基金', 3, ['1', '3']),
            word('人工智能', 4, ['1', '2']),
            word('同业存单', 5, ['3']),
          ],
        },
      },
    ],
    places: [{ page: '100000000164', position: '1000000001640001' }],
    openedBy: 'nothing',
  },
]
