import { expect, test } from 'vitest'
import { renditionUrl } from './urlTemplates'

const PHOTO = 'https://img.example.com/a.jpg'

test.each([
  [PHOTO, 'thumbnail', `${PHOTO}?w=200&h=200&fmt=webp&fitcrop&sharpen`],
  [`${PHOTO}?v=a%20b#top`, 'medium', `${PHOTO}?w=800&fmt=webp&_=v=a%20b#top`],
  [`${PHOTO}?v=3&s=1`, 'none', `${PHOTO}?_=v=3&s=1`],
  [`${PHOTO}?`, 'larger', `${PHOTO}?w=1200&fmt=webp`],
  [PHOTO, 'none', PHOTO],
  ['http://localhost/a.jpg?v=3', 'medium', 'http://localhost/a.jpg?v=3'],
  ['file:///a.jpg', 'medium', 'file:///a.jpg'],
  ['https://', 'medium', 'https://'],
] as const)('%s as %s', (uri, template, expected) => {
  expect(renditionUrl(uri, template)).toBe(expected)
})
