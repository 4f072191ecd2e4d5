/*
 * Runs mergeMessages through its cases; each row gives the held ids, the answer, the merged list
 * and whether that list ends with the answer.
 */
import { expect, test } from 'vitest'
import { mergeMessages } from './thread'

const messages = (ids: number[]) => ids.map((id) => ({ id }))

test.each([
  ['nothing held', [], [2, 1], [2, 1], true],
  ['an empty answer', [2, 1], [], [2, 1], false],
  ['the same newest message', [9, 8, 7, 6], [9, 8], [9, 8, 7, 6], false],
  ['newer messages that touch', [9, 8, 7], [11, 10, 9], [11, 10, 9, 8, 7], false],
  ['newer messages behind a gap', [9, 8, 7], [30, 29], [30, 29], true],
  ['a late answer', [11, 10, 9, 8], [10, 9], [11, 10, 9, 8], false],
  ['older messages', [9, 8], [8, 7, 6], [9, 8, 7, 6], true],
])('merging with %s', (_, held, answer, merged, endsWithAnswer) => {
  // Ids double as times: 30 isn't held and isn't older than 7, so [30, 29] replaces the list.
  expect(mergeMessages(messages(held), messages(answer), ({ id }) => id)).toEqual({
    messages: messages(merged),
    endsWithAnswer,
  })
})
