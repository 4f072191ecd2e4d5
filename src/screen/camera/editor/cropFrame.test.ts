import { expect, test } from 'vitest'
import { dragCorner, moveFrame, turnFrame, turnSize } from './cropFrame'

const picture = { width: 1600, height: 1200 }
const frame = { x: 200, y: 100, width: 600, height: 600 }

test.each([
  ['grows up to the edge', { x: 1, y: 1 }, 5000, 100, false, { x: 200, y: 100, width: 1400, height: 700 }],
  ['keeps the opposite corner', { x: -1, y: -1 }, 50, -40, false, { x: 250, y: 60, width: 550, height: 640 }],
  ['never crosses over', { x: -1, y: 1 }, 5000, -5000, false, { x: 620, y: 100, width: 180, height: 180 }],
  ['stays square at the nearer edge', { x: -1, y: -1 }, -900, -900, true, { x: 100, y: 0, width: 700, height: 700 }],
] as const)('a dragged corner %s', (_, corner, dx, dy, isSquare, expected) => {
  expect(dragCorner(frame, corner, dx, dy, picture, isSquare)).toEqual(expected)
})

test('a moved frame stays inside the picture', () => {
  expect(moveFrame(frame, -999, 999, picture)).toEqual({ ...frame, x: 0, y: 600 })
})

test('the frame turns with the picture: top left goes to top right, and four turns bring it back', () => {
  const corner = { x: 0, y: 0, width: 400, height: 300 }
  expect(turnFrame(corner, picture)).toEqual({ x: 900, y: 0, width: 300, height: 400 })
  expect([0, 1, 2, 3].reduce((turned, turns) => turnFrame(turned, turnSize(picture, turns)), frame)).toEqual(frame)
})
