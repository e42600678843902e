// Anybody can open a page through an app link, whose parameters go on into its fund links.
import { expect, it } from 'vitest'
import type { User } from '@/host/circumstances'
import { chooseBuiltPage } from './fixtures/built-page'
import { choosePage, host, visit } from './fixtures/visits'

const chooseVisitorsPage = await chooseBuiltPage('newUser')
const chooseHome = () => choosePage(() => import('@/pages/index/main'))
chooseHome()

const NAMES = ['fund_code', 'spid', 'partner_id', 'union_id']
/**
 * If a link took this in unencoded, it would read F1&fund_code=666666&spid=666666 and so on: each
 * name gets a second value, and the # cuts off whatever follows.
 */
const FOREIGN = `F1&${NAMES.map((name) => `${name}=666666`).join('&')}#`
const PASSED_ON = [
  'stat_data',
  'from_dtl',
  'ADTAG',
  'family_acc_id',
  'new_family_acc',
  'first_open_family',
  'appacc_id',
  'appacc_type',
]

async function findFundLinks(user: User, value: string) {
  const startParams = Object.fromEntries(PASSED_ON.map((name) => [name, value]))
  await visit({ user, startParams })
  const links = host.findAll({}).map(({ props }) => String(props['data-link']))
  return links.filter((link) => /[?&]fund_code=/.test(link))
}

/** As a web page reads the link. */
function readFund(link: string) {
  const { host, pathname, searchParams } = new URL(link, 'https://own.example.com')
  // With `getAll` a smuggled second fund_code shows as a longer list, where `get` would answer
  // only the first.
  return [host, pathname, ...NAMES.map((name) => searchParams.getAll(name))]
}

it.each([
  ['existing', chooseHome],
  ['new', chooseHome],
  ['visitor', chooseVisitorsPage],
] as const)(
  'each card of the %s user leads to its own fund, however the page was opened',
  async (user, choose) => {
    choose()
    const usual = await findFundLinks(user, 'FM1|2')
    // Without this, two empty lists would agree below and prove nothing.
    expect(usual).not.toEqual([])
    // The harmless value must arrive as it is, its bar unencoded and another parameter after it.
    expect(usual.filter((link) => !link.includes('stat_data=FM1|2&'))).toEqual([])
    const foreign = await findFundLinks(user, FOREIGN)
    // The passed-on values differ by design, so only host, path and the four names are compared,
    // link by link in order.
    expect(foreign.map(readFund)).toEqual(usual.map(readFund))
  },
)
