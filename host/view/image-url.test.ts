/*
 * Checks that remote image addresses lead to local drawings: by upload id, with or without a size
 * or query, by file name, and for emoji with and without their own drawing.
 */
import { expect, it } from 'vitest'
import { imageUrl } from './image-url'

it.each([
  ['https://img.cdn.example.com/a/b/star.png?imageMogr2/thumbnail/84x', 'star'],
  ['https://pictures.community.example.com/pf/0/post-city', 'post-city'],
  ['https://pictures.community.example.com/pf/0/post-city/300', 'post-city'],
  ['https://files.file.storage.example.com/avatars/cat?imageMogr2/thumbnail/84x', 'cat'],
  ['https://res.cdn.example.com/emoji-la-14.png', 'emoji-la-14'],
  ['https://res.cdn.example.com/emoji-old-14.png', 'emoji'],
])('finds a drawing for %s', (address, name) => {
  expect(imageUrl(address)).toBe(`/images/${name}.svg`)
})
