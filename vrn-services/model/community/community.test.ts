/*
 * Tables of inputs and expected results hold the community functions to their edge cases: picture
 * addresses, links, author tags, emoji codes, shortened texts and relative times. Most cases call
 * one function directly and compare its return value. Picture checks can also leave a report
 * behind, so the avatar cases read what was monitored as well. The host is reset before each case.
 */
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { blocks, BUCKET, monitored, STORE } from '@/tools/checks/fixtures/community'
import { setServerClock } from '@/vrn-api/common/server-clock'
import { DEFAULT_PHOTO } from '@/vrn-api/constants/settings'
import { getAssetTag } from './authors'
import { MessageEmojiFormatter } from './emoji'
import { getPostLink } from './links'
import { getStoredPicture, getUserImage, isAllowedImageUrl } from './pictures'
import { formatPostText } from './post-text'
import { formatRelativeTime } from './relative-time'
import { cutTextByWidth, measureText } from './text-width'

beforeEach(host.reset)

// The leading dot of the bucket's domain matters: "evilstorage.example.com" ends alike without
// being a subdomain. An address that starts with "//" has an empty host after the split, so it is
// refused too.
it.each([
  [`${BUCKET}/a`, true],
  ['HTTP://avatars.yaxle.example.com?id=1', true],
  ['www.bravik.example.com/a', true],
  ['https://community-files.north.storage.example.com/a', true],
  ['https://other-files.file.storage.example.com/a', false],
  ['https://community-files.evilstorage.example.com/a', false],
  ['https://community-files.evil.example.org?.storage.example.com', false],
  ['https://community-files.evil.example.org#.storage.example.com', false],
  ['https://community-files.evil.example.org\\.storage.example.com', false],
  ['https://www.bravik.example.com\\@evil.example.org/a', false],
  [`${BUCKET}/a\\b`, false],
  ['https://community-files.x@evil.storage.example.com/a', false],
  [`/${BUCKET.slice('https:/'.length)}/a`, false],
  [undefined, false],
])('a picture at %s is allowed: %s', (url, isAllowed) => {
  expect(isAllowedImageUrl(url)).toBe(isAllowed)
})

// Only a host that makes smaller copies loses its query: "a?b" becomes
// "a?imageMogr2/thumbnail/84x" there and stays "a?b" elsewhere.
it.each([
  [
    'http://pictures.finance.example.com/a?b',
    'https://pictures.finance.example.com/a?imageMogr2/thumbnail/84x',
  ],
  ['http://avatars.yaxle.example.com/a?b', 'https://avatars.yaxle.example.com/a?b'],
  ['', DEFAULT_PHOTO],
])('the avatar "%s" is shown from %s, without a report', (avatar, shown) => {
  expect(getUserImage(avatar, 'thumbnail')).toBe(shown)
  // An empty avatar is ordinary, so it must return before the refusal is reported.
  expect(monitored()).not.toContain('is-not-white')
})

it.each([
  [STORE.replace('https:', 'http:'), STORE],
  [`https://evil.example.org/?${STORE}`, ''],
  [STORE.replace('//', '//evil'), ''],
])('of the picture %s the store has "%s"', (picture, stored) => {
  expect(getStoredPicture(picture)).toBe(stored)
})

it('lets no id add to the query of a link', () => {
  expect(getPostLink({ subject_id: 's1&jump=h5#' })).toMatch(/\?subject_id=s1%26jump%3Dh5%23$/)
})

// A flag counts only as the number 1: with '1' for the first tag, the search goes on to the
// second.
it.each([
  ['u1', { fixed_investment: 1, hoding_investment: 1 }, '定投中', 1],
  ['u1', { fixed_investment: '1', hoding_investment: 1 }, '持有中', 2],
  ['u1', { bought_investment: 1 }, '买过', 3],
  ['u2', { bought_investment: 1 }, '', ''],
  ['u1', null, '', ''],
])('the author %s, where u1 has %j, is tagged "%s"', (id, flags, assetTag, assetTagType) => {
  expect(getAssetTag(id, { u1: flags as never })).toEqual({ assetTag, assetTagType })
})

// A code can't contain a bracket, so "[la/x" stays text and the code after it is still found. Only
// `format` drops the blank in "[la/ 色]".
it.each([
  ['decode', '[la/x[la/色][微笑][la/ 色][la/', ['[la/x', 'la-3', '[微笑]', '[la/ 色]', '[la/']],
  ['format', '[微笑][la/ 色][la/得意]', ['old-1', 'la-3', '[la/得意]']],
  ['format', undefined, []],
] as const)('%s finds the emoji of %s', (read, text, parts) => {
  // Shortens a picture's address to its list and its position counted from 1, such as "la-3".
  const found = MessageEmojiFormatter[read](text).map((segment) =>
    'src' in segment ? /emoji-(.*)\.png$/.exec(segment.src)![1] : segment.text,
  )
  expect(found).toEqual(parts)
})

// The emoji takes two UTF-16 units, and a cut must not split them.
it.each([
  ['abc', 2, 'a'],
  ['Mm', 2, 'M'],
  ['.,-A1', 3, '.,-'],
  ['😀 中', 3, '😀'],
])('"%s" is %i wide, and "%s" of it fits into 1', (text, width, kept) => {
  expect([measureText(text), cutTextByWidth(text, 1)]).toEqual([width, kept])
})

// The dots come on top of the width: five characters fill it, and a sixth in the next block still
// adds them.
it.each([
  [
    blocks(
      '一 二&NBSP;',
      { tag: 'text', class: 'h1', value: '题' },
      { tag: 'img' },
      '<strong>三</strong>',
    ),
    '一二三',
  ],
  [blocks('一二三', '四五六', '七'), '一二三四五...'],
  [blocks('一二三四五', '六'), '一二三四五...'],
  [blocks('一二三[la/微笑]'), '一二三'],
  [blocks('一<a href="https://example.com/">二</a>&lt;'), '一二<'],
  ['Tesla/苹果[LA/微笑]&amp;', 'Tesla/苹果[微笑]&'],
  ['1<a股，<strong>2</strong>', '1<a股，2'],
  ['[666]', '[666]'],
  ['[{"tag":"text","value":"断', ''],
  [undefined, ''],
])('the article %s reads "%s" in a width of 5', (content, text) => {
  expect(formatPostText(content, 5)).toBe(text)
})

it.each([
  [-90, '刚刚'],
  [4.9, '刚刚'],
  [5, '5分钟前'],
  [60, '1小时前'],
  [1439, '23小时前'],
  [1440, '1天前'],
  [7 * 1440 - 1, '6天前'],
  [7 * 1440, '2024-01-05 09:07'],
])("%d minutes before the servers' time is %s", (minutes, text) => {
  // Time stands still, so a case just below a limit, such as 1439 minutes, can't slip over it.
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const now = new Date(2024, 0, 12, 9, 7)
  setServerClock(now)
  expect(formatRelativeTime(new Date(now.getTime() - minutes * 60_000))).toBe(text)
})
