/*
 * Checks `slide` by feeding it a run of scroll offsets, each result being the start of the next
 * step.
 */
import { expect, test } from 'vitest'
import { slide } from './slide'

test('the header rests for 64 points, then follows every movement between shown and hidden', () => {
  // With a height of 56, 64 to 84 moves the header by 20, the jump to 900 stops at -56, and going
  // back to 880 brings it to -36.
  const offsets = [0, -30, 64, 84, 900, 880, 890, 700]
  let position = 0
  const positions = offsets.slice(1).map((offset, index) => {
    position = slide(position, offsets[index] ?? 0, offset, 56)
    return position
  })
  expect(positions).toEqual([0, 0, -20, -56, -36, -46, 0])
})
