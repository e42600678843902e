/*
 * Checks where a holding is linked to, on both platforms and on the test hosts. Platform and hosts
 * are fixed when the modules load, so each setup resets them, installs its host and imports the
 * function afresh, in that order.
 */
import { describe, expect, it, vi } from 'vitest'
import { installTestHost } from '@/host/test'

const HOLDING = '/h5/v6/pages/hold/detail/index'
const STATIC = '/mb/v4/fundassetv5'
const plain = (spid: string) => `${HOLDING}?fund_code=F&partner_id=${spid}&spid=${spid}`

describe.each(['ios', 'android'] as const)('on %s', async (platform) => {
  vi.resetModules()
  installTestHost({ platform })
  const { getFundAssetUrl } = await import('./holding-links')

  // Laid over fund F of partner 7. With `iRecomType` 6 the fund code F takes the place of
  // `union_id` 5, and TA000001 gets a page of its own only together with spid 1800007824.
  it.each([
    [{ union_id: '0' }, 'kelmorawm', plain('7')],
    [
      { appacc_id: 1, product_code: 'P', family_acc_id: 'f', purpose: '4' },
      'bravik',
      `${plain('7')}&family_acc_id=f&product_code=P&appacc_id=1`,
    ],
    [{ spid: '', partner_id: '1900000201' }, 'Zuzararer', plain('1900000201')],
    [{ spid: '1900000301' }, 'ehowbuy', plain('1900000301')],
    [{ spid: '1617836676', partner_id: '1900000301' }, 'kelmorawm', plain('1617836676')],
    [{ union_id: '5' }, 'kelmorawm', `${STATIC}/5.shtml?union_id=5&fund_code=F&spid=7`],
    [{ union_id: '5', iRecomType: 6 }, 'kelmorawm', `${STATIC}/sorvane/F.shtml?union_id=F&spid=7`],
    [{ spid: '1900000604', union_id: '5' }, 'picc', `${HOLDING}?fund_code=F&spid=1900000604`],
    [
      { spid: '1900000604', fund_code: '' },
      'picc',
      '/h5/v6/pages/hold/list/company/index?spid=1900000604',
    ],
    [
      { fund_code: 'TA000004', spid: '1800007030' },
      'kelmorawm',
      '/h5/v6/pages/trans-application/mid-term/account/index',
    ],
    [
      { fund_code: 'TA000001', spid: '1800007824', purpose: 4 },
      'kelmorawm',
      '/h5/v6/pages/halvek/index/index?fund_code=TA000001',
    ],
    [{ fund_code: null! }, 'kelmorawm', plain('7').replace('=F', '=')],
    [{ fund_code: 'TA000001' }, 'kelmorawm', plain('7').replace('=F', '=TA000001')],
  ])('links a holding with %j', (fields, domainName, path) => {
    const links = getFundAssetUrl({ fund_code: 'F', spid: '7', ...fields })
    // `host` comes last, and opens the query itself for a path without one, such as the mid-term
    // page.
    const host = `${path.includes('?') ? '&' : '?'}host=${domainName}`
    expect(links).toMatchObject({ domainName, assetUrl: platform === 'ios' ? path + host : path })
    // One product's address starts with 'https:' and the others with '//', so the scheme is cut
    // off before comparing. The host name is in lower case even for Zuzararer.
    expect(links.assetDomainUrl.replace('https:', '')).toBe(
      `//www.${domainName.toLowerCase()}.example.com${path}`,
    )
  })

  it('links the older page when asked', () => {
    const { assetUrl } = getFundAssetUrl({ fund_code: 'F', spid: '7' }, false)
    expect(assetUrl).toContain(`${STATIC}/F_7.shtml?fund_code=F&partner_id=7&spid=7`)
  })
})

it('names no site on the test hosts, but for the products with a page of their own', async () => {
  vi.resetModules()
  installTestHost({ platform: 'ios' })
  // Keeps the other exports of the module and changes just this flag. `doMock` is not hoisted, so
  // it has to stand before the import.
  vi.doMock('@/vrn-api/app/domains', async (load) => ({ ...(await load()), isTestEnv: true }))
  const { getFundAssetUrl } = await import('./holding-links')
  expect(getFundAssetUrl({ fund_code: 'F', spid: '7', purpose: 4 })).toEqual({
    assetUrl: plain('7'),
    domainName: '',
    assetDomainUrl: plain('7'),
  })
  // These products are settled before the site is worked out, so the name stays even on the test
  // hosts.
  expect(getFundAssetUrl({ fund_code: 'TA000002', spid: '1800007030' }).assetUrl).toBe(
    '/h5/v6/pages/trans-application/short-term/account/index?host=kelmorawm',
  )
  vi.doUnmock('@/vrn-api/app/domains')
})
