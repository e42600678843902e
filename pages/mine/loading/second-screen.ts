import { toRecords } from '@/vrn-api/utils/records'
import { NO_AMOUNT } from '@/vrn-services/model/assets/amounts'
import type { SecondScreen } from '../requests'
import { useMinePageStore } from '../store'
import type { Tile } from '../facts/config'
import { MINE_STAT_CONFIG, statOf } from '../facts/stats'

const LINE = 3

/** `markedKey` names the tile that can have a red dot on every platform. */
const toTiles = (list?: Tile[], markedKey?: string, names = MINE_STAT_CONFIG.ToolInfo) =>
  toRecords(list).map((tile): Tile => ({
    ...tile,
    stat: statOf(names, tile.item_key),
    codeRed: tile.item_key === markedKey ? markedKey : undefined,
  }))

/** An empty list leaves the tiles that stand. */
export function applySecondScreen(screen: SecondScreen) {
  const page = useMinePageStore()

  const tools = toTiles(page.isMinePageNewVersion ? screen.tool_data : screen.fin_tool_data)
  if (tools.length) {
    page.toolData = {
      firstLineToolList: tools.slice(0, LINE),
      secondLineToolList: tools.slice(LINE, 2 * LINE),
    }
  }

  const privileges = toTiles(screen.privilege_data, 'score')
  if (privileges.length) page.privilegeList = privileges.slice(0, LINE)
  if (!page.isMinePageNewVersion) return

  const community = toTiles(screen.community_data)
  if (community.length) page.communityInfo = community

  const [score] = toTiles(screen.score_data, 'my_score', MINE_STAT_CONFIG.ScoreInfo)
  if (!score?.item_key) return
  const { title, link } = page.scoreInfo
  // Older points must not pass for those that the answer leaves out.
  page.scoreInfo = {
    ...score,
    title: score.title || title,
    link: score.link || link,
    number: score.number || score.number === 0 ? score.number : NO_AMOUNT,
  }
}
