import { expect, test } from 'vitest'
import { api } from '../../src/schema/api.ts'
import { withBackend } from '../testing.ts'

const backend = withBackend()

async function suggest(keyword: string, limit = 30) {
  const { token } = await backend.control.signIn('ana@example.com')
  const signature = `GET /v1/suggest/searches?keyword=${encodeURIComponent(keyword)}&limit=${limit}`
  const { suggestedSearches } = await backend.call(signature, api.SuggestSearchesResponse, { token })
  return suggestedSearches.map(({ keyword, hashtag }) => (keyword ?? hashtag)?.facet?.criteria?.keyword)
}

test('titles, brands and hashtags are suggested by the beginning of a word', async () => {
  const boots = await suggest(' Boots')
  expect(boots[0]).toBe('boots')
  expect(boots).toContain('ankle boots')
  expect(await suggest('oots')).toEqual([])
  expect(await suggest('corv', 1)).toEqual(['corvelle'])
  expect(await suggest('#vint')).toEqual(['#vintage'])
})
