/*
 * Checks how the operators' template, the person's balances and the product's rate combine into
 * greeting lines. The greet helper lays a case's changes over CASH, calls buildGreetingLines and
 * writes the styled pieces as plain text, so a table row can hold the whole outcome. Links are
 * checked apart from the texts.
 */
import { expect, it } from 'vitest'
import { buildGreetingLines } from './greeting'

/**
 * Balances are in fen: 500000 reads 5,000.00元. The seven-day rate stands for 1.5%, so a product at
 * 3% leads by 100%.
 */
const CASH = {
  retcode: '0',
  slm_balance: '500000',
  slm_day7_profit_rate: '1500000',
  slm_month6_profit_rate: '200',
  yg_lq_balance: '250000',
}
const IDLE = '{{idle_amount_-1_idle_amount}}闲置了{{idle_day_30_idle_day}}'
const WALLET = '钱包有{{lq_idle_amount_0_lq_idle_amount}}'
const LEAD = '这只收益高{{profit_up}}'
const PROFIT = '可赚{{profit_amount_1000000_365_profit_amount}}'
const USUAL = '为你推荐以下产品'

/** Lines stand between "/"; what is bold or red stands in brackets. */
function greet(ext8: string, cash: object = {}, rate = '+3.00%', rateKind = '') {
  const template = { ext8, ext4: '/own' }
  const greeting = buildGreetingLines(template, { rate, rateKind }, { ...CASH, ...cash })
  // Red wins when a piece is both red and bold.
  const write = ({ text = '', isRed = false, isBold = false }) =>
    isRed ? `[red ${text}]` : isBold ? `[${text}]` : text
  return greeting?.lines.map((pieces) => pieces.map(write).join('')).join('/')
}

// A rate of 2750000 means 2.75%, a lead of 9%; below 10 the usual closing takes over and a comma
// joins the lines. For 250000 fen over 73 days, 2,500 × 3% × 73 / 365 gives 15.00.
it.each<[string, object, string | undefined]>([
  [`${IDLE}<br>${LEAD}`, {}, '[5,000.00元]闲置了30天/这只收益高[red 100%]'],
  [`${IDLE}<br>${LEAD}`, { slm_balance: '50000' }, '亲爱的Sumlo用户/这只收益高[red 100%]'],
  [`${IDLE}<br>${LEAD}`, { slm_day7_profit_rate: '2750000' }, `[5,000.00元]闲置了30天，${USUAL}`],
  [`${IDLE}<br>${LEAD}`, { slm_day7_profit_rate: '999999' }, `[5,000.00元]闲置了30天，${USUAL}`],
  [`${IDLE}<br>${LEAD}`, { retcode: '7' }, USUAL],
  ['你好<br>看看', { retcode: '7' }, `你好，${USUAL}`],
  ['{{idle_amount_null_idle_amount}}', {}, '资金'],
  ['{{idle_amount_200000_idle_amount}}', {}, '[2,000.00元]'],
  ['{{idle_amount_600000_idle_amount}}', {}, '亲爱的Sumlo用户'],
  [WALLET, { yg_lq_balance: '5' }, '钱包有[0.05元]'],
  [WALLET, { yg_lq_balance: undefined }, '亲爱的Varnelo新用户'],
  [`你好<br>${PROFIT}`, {}, '你好/可赚[red 300.00]元'],
  ['{{profit_amount_-1_73_profit_amount}}', {}, '[red 15.00]元'],
  ['你好<br>{{profit_amount_-2_0_profit_amount}}', {}, '你好'],
  ['{{other}}', {}, undefined],
  ['', {}, undefined],
  ['<span class="f-red">1</span> &lt; <i>2</i><br/><b>3</b>', {}, '[red 1] < 2/[3]'],
])('greets with %j and %j', (template, cash, text) => {
  expect(greet(template, cash)).toBe(text)
})

it('holds a product whose rate is that of its net value against half a year', () => {
  // Measured against the half-year rate of 2%, 3% leads by 50%.
  expect(greet(`你好<br>${LEAD}`, {}, '+3.00%', '净值增长率')).toBe('你好/这只收益高[red 50%]')
})

// The range and the dashes aren't numbers, and the others yield nothing above zero. The
// placeholder then stays, and its line is dropped.
it.each(['3.00%~4.00%', '-3.00%', '0.00%', '--'])('promises no profit at a rate of %s', (rate) => {
  expect(greet(`你好<br>${PROFIT}`, {}, rate)).toBe('你好')
})

it.each([
  ['你好', '/own'],
  ['你好<br>看看|/first', '/first'],
])('leads from %j to %s', (ext8, link) => {
  // A link after the bar in ext8 comes before ext4.
  expect(buildGreetingLines({ ext8, ext4: '/own' }, { rate: '' }, CASH)?.link).toBe(link)
})
