// The experts' opinions and the user's discussion area.
import { paragraphs, toBizId, type POSTS } from '../../community/opinions'
import { BUCKET, PEOPLE, PICTURE_STORE, type Person } from '../../community/people'
import { FUNDS, type Fund } from '../../funds/funds'
import type { ComponentContent, Sample, SubItem } from '../sample'

/** An item from the operators' pool. */
const pooled = (cid: string, ctype: number, more?: object): SubItem => ({
  id: cid,
  data: { bizId: toBizId(cid), materialContent: JSON.stringify({ cid, ctype, ...more }) },
})

/**
 * The id is typed by the keys of POSTS, so a post that doesn't exist there fails the type check.
 * Only the type is imported.
 */
const post = (id: keyof typeof POSTS) => pooled(id, 1)
/**
 * Unlike a post, a topic carries its title and text inside the pooled item, next to its id.
 */
const topic = (id: string, topic: string, content: string) => pooled(id, 2, { topic, content })
/**
 * All items go into one content, in the order of the arguments.
 */
const opinions = (...items: SubItem[]) => [{ componentId: 551, items }]

const BONUS = topic('t7301', '年终奖到手，先还房贷还是定投？', '一边是确定的利息，一边是长期的可能')

/**
 * Assumes a 600 by 400 picture; one of another shape must pass its own pair, as the 400,400 of the
 * last short post does.
 */
const picture = (name: string, origin_prop = '600,400') => ({
  origin: `${PICTURE_STORE}/post-${name}/0`,
  origin_prop,
})

/**
 * Both ids are made from the fund's code, so two cards about one fund would share them; the cards
 * below use six different funds. The content is spread last and may replace the user's name or
 * picture.
 */
const card = ({ code, name }: Fund, community_label: object, by: Person, content: object) => ({
  community_info: { community_id: `vrn_${code}`, community_name: name },
  community_label,
  content_info: { content_id: `s${code}`, user_name: by.name, user_image: by.image, ...content },
})

/**
 * Three drawings are repeated to make seven entries. The arrow around picture is needed: handed to
 * map directly, picture would receive the index as its second argument and use it as origin_prop.
 */
const SEVEN_PICTURES = card(
  FUNDS.dividend,
  { asset_hold_flag: 1, self_selected_flag: 1 },
  PEOPLE.saver,
  {
    title: '两年定投记录，都在这几张图里',
    content: paragraphs('每周四扣款，一次没停过。', '分红再投之后，份额比想象中多了不少。'),
    image_infos: ['curve', 'sprouts', 'city', 'curve', 'sprouts', 'city', 'curve'].map((name) =>
      picture(name),
    ),
  },
)

/**
 * No title and no pictures. The widget travels in link as JSON text of a list, so it has to be
 * stringified here and not passed as an object.
 */
const REVENUE = card(FUNDS.bond, { added_post_3days: 128 }, PEOPLE.walker, {
  content: '拿满一年，晒一下。不求快，只求稳。',
  link: JSON.stringify([
    {
      type: 'widget',
      data: {
        id: 'w1',
        widgetType: 'revenue',
        revenueType: 'hold',
        imageUrl: `${BUCKET}/widgets/post-revenue`,
      },
    },
  ]),
})

/**
 * One picture with a line of text, then two pictures with no text, title or label at all.
 */
const FEW_PICTURES = [
  card(FUNDS.technology, { recently_interacted_flag: 1 }, PEOPLE.analyst, {
    content: '一张图看懂今年的行业轮动。',
    image_infos: [picture('curve')],
  }),
  card(FUNDS.abroad, {}, PEOPLE.cat, { image_infos: [picture('city'), picture('sprouts')] }),
]

/**
 * A titled post with a long text and no picture, followed by a very short one with a square
 * picture.
 */
const SHORT_POSTS = [
  card(FUNDS.shortBond, { scene_quotes_flag: 1 }, PEOPLE.orange, {
    title: '到期了要不要续？',
    content:
      '第一次买有持有期的基金，下周就满90天了。这笔钱暂时用不上，是继续放着就行，还是要赎回再买一次？请教各位。',
  }),
  card(FUNDS.health, { self_selected_flag: 1 }, PEOPLE.saver, {
    content: '等发芽。',
    image_infos: [picture('sprouts', '400,400')],
  }),
]

/**
 * Gives a list with one content. The cards go under third in the order passed, while base holds
 * just the link, and the component id is a parameter because two components take the same data.
 */
const discussions = (componentId: number, ...cards: object[]): ComponentContent[] => [
  {
    componentId,
    base: { dataLink: '/pages/discussion/mine/index' },
    third: { my_community_column: { my_community_content_infos: cards } },
  },
]

/**
 * In the sample for new users, community_label replaces the first card's whole label object and
 * isn't merged with it. The flags for holding and for self-selected are therefore gone, and
 * scene_quotes_flag alone is left. The spread makes a new card, so SEVEN_PICTURES stays as it was
 * for the other sample.
 */
export const COMMUNITY: Sample[] = [
  {
    name: 'opinions',
    planId: 55101,
    contents: opinions(post('s7201'), BONUS, post('s7202')),
    places: [{ page: '100000000102', position: '1000000001020152' }],
    lastText: '拿去定投',
  },
  {
    name: 'opinions-posts',
    planId: 55102,
    contents: opinions(post('s7203'), post('s7204')),
    lastText: '再平衡',
  },
  {
    name: 'opinions-topics',
    planId: 55103,
    contents: opinions(
      topic('t7302', '明年你会加大定投吗？', '刚刚开始，来投第一票'),
      topic('t7303', '科技还是红利', '投票已经结束，看看大家的理由'),
    ),
    lastText: '不会',
  },
  { name: 'discussions', planId: 75901, contents: discussions(759, SEVEN_PICTURES, REVENUE) },
  { name: 'discussions-pictures', planId: 75902, contents: discussions(759, ...FEW_PICTURES) },
  { name: 'discussions-short', planId: 75903, contents: discussions(759, ...SHORT_POSTS) },
  {
    name: 'discussions-of-new-users',
    planId: 103801,
    contents: discussions(
      1038,
      { ...SEVEN_PICTURES, community_label: { scene_quotes_flag: 1 } },
      REVENUE,
    ),
    places: [{ page: '100000000122', position: '1000000001220041' }],
    // Only the home page knows this id.
    openedBy: 'nothing',
  },
]
