/*
 * Checks how ranges on a string become runs and links: which range wins, where the text is cut and
 * what stays one link. The helper runsOf flattens the passages, so that tests about looks can
 * ignore links.
 */
import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { linkLabelsOf, splitIntoPassages } from './attributedRuns'

const { Color, Typography } = api.DesignSystem
const range = (location: number, length: number) => ({ range: { location, length } })
const runsOf = (fields: object) =>
  splitIntoPassages(api.AttributedString.fromObject(fields)).flatMap(({ runs }) => runs)

test('of overlapping ranges the later wins, and an unknown value adds nothing', () => {
  // The cuts fall at 0, 2, 4 and 5. The first color ends at 4, inside the second, so 'cd' and 'e'
  // are separate runs though both are negative.
  const runs = runsOf({
    string: 'abcdef',
    foregroundColors: [
      { ...range(0, 4), color: Color.Color_PRIMARY },
      { ...range(2, 3), color: Color.Color_NEGATIVE },
      { ...range(0, 6), color: Color.Color_UNKNOWN },
    ],
  })
  expect(runs.map(({ text, color }) => [text, color])).toEqual([
    ['ab', 'primary'],
    ['cd', 'negative'],
    ['e', 'negative'],
    ['f', undefined],
  ])
})

test('ranges count UTF-16 units and are cut at the end of the text', () => {
  // The emoji takes two units and the space one, so '$9' starts at 3. The range at 50 lies beyond
  // the text, and the empty object has no range.
  const runs = runsOf({ string: '🎉 $9', strikethroughs: [range(3, 99), range(50, 1), {}] })
  expect(runs.map(({ text, isStruck }) => [text, isStruck])).toEqual([
    ['🎉 ', false],
    ['$9', true],
  ])
})

test('a link stays one passage across changes of style', () => {
  // The links are listed against the order of the text: 'help' is 0 and 'our terms' is 1. The
  // typography starts at 8, inside link 1, and splits it into two runs.
  const value = api.AttributedString.fromObject({
    string: 'See our terms, or help',
    links: [range(18, 4), range(4, 9)],
    typographies: [{ ...range(8, 5), typography: Typography.Typography_H6 }],
  })
  expect(splitIntoPassages(value).map(({ linkIndex, runs }) => [linkIndex, ...runs.map(({ text }) => text)])).toEqual([
    [undefined, 'See '],
    [1, 'our ', 'terms'],
    [undefined, ', or '],
    [0, 'help'],
  ])
  expect(linkLabelsOf(value)).toEqual([
    [0, 'help'],
    [1, 'our terms'],
  ])
})
