import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'

const DOMAIN_FILE = '/resources/vtools/domain_config_utf8.json'

async function load() {
  vi.resetModules()
  const [domains, config] = await Promise.all([import('./domains'), import('./domain-config')])
  return { ...domains, ...config }
}

beforeEach(() => {
  host.reset()
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
})

const reports = () => host.calls.filter(([name]) => name === 'Wardel.reportEvent')

it('learns from a spare host where a site has moved', async () => {
  const { checkEntityDomain, fetchDomainConfig } = await load()
  host.server.services[DOMAIN_FILE] = (_, { url }) => {
    if (!url.startsWith('https://www2.kelmorawm.')) return new Response('', { status: 502 })
    const domain_list = 'new.bravik.example.com, spare.bravik.example.com,'
    return { bravik: { domain: 'new.bravik.example.com', domain_list } }
  }
  await fetchDomainConfig()

  expect(host.requests).toHaveLength(2)
  expect(reports()).toEqual([])
  for (const name of ['new', 'spare', 'www']) {
    const targetHost = `${name}.bravik.example.com`
    expect([name, checkEntityDomain('bravik', { targetHost })]).toEqual([name, true])
  }
  const targetHost = 'www2.bravik.example.com'
  expect(checkEntityDomain('bravik', { targetHost, shouldReport: false })).toBe(false)
  expect(reports()).toEqual([])
  checkEntityDomain('bravik')
  expect(reports()).toMatchObject([['Wardel.reportEvent', { desc: 'www.kelmorawm.example.com' }]])
})

it('takes no refusal for a configuration', async () => {
  const { checkEntityDomain, fetchDomainConfig } = await load()
  host.server.services[DOMAIN_FILE] = (_, { url }) =>
    url.startsWith('https://www2.kelmorawm.')
      ? { bravik: { domain: 'new.bravik.example.com' } }
      : { retcode: '403', retmsg: '拒绝访问' }
  await fetchDomainConfig()
  expect(checkEntityDomain('bravik', { targetHost: 'new.bravik.example.com' })).toBe(true)
})

it.each([
  ['vrn_domain_config', true],
  [undefined, false],
])('the next start knows where a site has moved only if it is kept: %s', async (key, isKnown) => {
  const start = async () => {
    const library = await load()
    const { setTraits } = await import('../common/traits')
    setTraits({ domainConfigKey: key })
    return library
  }
  const first = await start()
  host.server.services[DOMAIN_FILE] = () => ({ bravik: { domain: 'new.bravik.example.com' } })
  await first.fetchDomainConfig()
  expect('vrn_domain_config' in host.stored).toBe(isKnown)
  const next = await start()
  const targetHost = 'new.bravik.example.com'
  expect(next.checkEntityDomain('bravik', { targetHost, shouldReport: false })).toBe(isKnown)
})

it.each([
  ['is on no host', () => new Response('', { status: 502 }), []],
  ['makes no sense', () => ({ img_cdn: { env: null } }), ['domain-fetch-error']],
  ['has lost a site', () => ({ bravik: null }), []],
  ['has lost a host', () => ({ bravik: { domain: '' } }), []],
])('keeps the hosts that it knows when the domain file %s', async (_, service, logcodes) => {
  const { checkEntityDomain, fetchDomainConfig } = await load()
  host.server.services[DOMAIN_FILE] = service
  await fetchDomainConfig()
  expect(checkEntityDomain('bravik', { targetHost: 'www.bravik.example.com' })).toBe(true)
  expect(reports().map(([, report]) => report.logcode)).toEqual(logcodes)
})

it('finds hosts by key and by partner', async () => {
  const { getDomain, getPartnerEntry, isPensionPartner } = await load()
  expect(getDomain('vrn_main', true)).toBe('https://www.kelmorawm.example.com')
  expect(getDomain('nowhere', { withProtocol: true })).toBe('https://www.kelmorawm.example.com')
  expect(host.calls).toMatchObject([['Wardel.info', { logcode: 'unionerror' }]])
  const product = { partner_id: '1900000604', spid: '1900000301' }
  expect(getPartnerEntry(product)).toMatchObject({ domainName: 'picc' })
  expect(getPartnerEntry(null)).toEqual({})
  expect([isPensionPartner('1900000604'), isPensionPartner('1900000301')]).toEqual([true, false])
})

it.each([
  ['//a.example.net/b.png', 'https://a.example.net/b.png'],
  ['http://a.example.net/b.png', 'https://a.example.net/b.png'],
  ['b.png', 'https://www.kelmorawm.example.com/b.png'],
  ['/img.cdn.example.com/b.png', 'https://img.cdn.example.com/b.png'],
  [7, 7],
])('makes %s the address %s', async (given, address) => {
  const { normalizeUrl } = await load()
  expect(normalizeUrl(given)).toBe(address)
})
