// No column draws them: they are the slides of the toolbox's banner.
import { toolPicture } from '../../toolbox'
import type { Sample } from '../sample'

/**
 * One motif names two pictures: 'map' asks for 'toolbox-banner-map' and 'tool-map'. The jump
 * fields come from `target`, since an 'mp' slide needs an app id and a relative path, while an
 * 'h5' slide has a full address.
 */
const slide = (tool_name: string, motif: string, target: object) => ({
  componentId: 335,
  base: {
    tool_name,
    tool_swiper_url: toolPicture(`toolbox-banner-${motif}`),
    tool_icon_url: toolPicture(`tool-${motif}`),
    ...target,
  },
})

const SITE = 'https://www.kelmorawm.example.com/h5/v6/pages'

/**
 * The three slides belong to one plan, and `itemIdOf` numbers them in this order, 33501-1 to
 * 33501-3.
 */
export const TOOLBOX: Sample[] = [
  {
    name: 'toolbox-banner',
    planId: 33501,
    contents: [
      slide('指数图谱', 'map', {
        jumpTpye: 'mp',
        tool_app_id: 'yg0000000000000103',
        tool_url: 'pages/index/index?from=banner',
      }),
      slide('复利计算', 'growth', {
        jumpTpye: 'h5',
        tool_url: `${SITE}/finance-tools/compound/index`,
      }),
      slide('基金诊断', 'pulse', {
        jumpTpye: 'h5',
        tool_url: `${SITE}/product/diagnose/diag-entry/index?thirdEntry=banner`,
      }),
    ],
    places: [{ page: '100000000335', position: '1000000003350001' }],
    openedBy: 'nothing',
  },
]
