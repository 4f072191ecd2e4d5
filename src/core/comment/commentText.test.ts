import { expect, test } from 'vitest'
import { removeExtraLineBreaks, sanitizeHashtags } from './commentText'

test.each([
  ['Love this #VintageStyle!', 'Love this #vintagestyle'],
  ['#Café #日本', '#caf #日本'],
  ['Would you take #20.50?', 'Would you take #20.50?'],
  ['Best of the #90s!', 'Best of the #90s'],
  ['#Mid-Century#Modern', '#midcenturymodern'],
  ['#ABC def\n#Ghi_J #ABC', '#abc def\n#ghi_j #abc'],
  [`No#${'A'.repeat(30)}`, `No#${'a'.repeat(24)}`],
  ['Size # 4!', 'Size # 4!'],
])('cleans the hashtags of %j', (text, cleaned) => {
  expect(sanitizeHashtags(text)).toBe(cleaned)
})

test.each([
  ['a\nb\nc', 'a\nb\nc'],
  ['a\nb\nc\nd', 'a\nb\nc\nd'],
  ['1\n\n\n2\n3', '1\n\n\n2 3'],
])('keeps %j within four lines', (text, cleaned) => {
  expect(removeExtraLineBreaks(text)).toBe(cleaned)
})
