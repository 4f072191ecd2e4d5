import { expect, test } from 'vitest'
import { getContentCards, requestContentCards } from '@/core/api/endpoints/braze'
import { brazeSlice } from './brazeSlice'

const card = (id: unknown, created: unknown, more = {}) => ({ id, created, type: 'Banner', ...more })
const inGroup = (group_id: string) => ({ extras: { group_id } })

test('valid cards are kept newest first, of each group the newest', () => {
  const payload = [
    card('old of a', 10, inGroup('a')),
    card('new of a', 30, inGroup('a')),
    card('first without group', 20, inGroup('')),
    card('second without group', 20, inGroup('')),
    card(7, 50),
    card('no time', undefined),
    card('null update', 50, { updated: null }),
    card('unknown type', 50, { type: 'Video' }),
    null,
  ]
  const { contentCards } = brazeSlice.reducer(undefined, { type: getContentCards.fulfilled.type, payload })
  expect(contentCards.map(({ id }) => id)).toEqual(['new of a', 'first without group', 'second without group'])
})

test('a refresh lasts until the cards have been read', () => {
  const asked = [requestContentCards.pending('1'), requestContentCards.fulfilled(undefined, '1')].reduce(
    brazeSlice.reducer,
    brazeSlice.getInitialState(),
  )
  expect(asked.isRefreshingContentCards).toBe(true)
  expect(brazeSlice.reducer(asked, getContentCards.fulfilled([], '2')).isRefreshingContentCards).toBe(false)
})
