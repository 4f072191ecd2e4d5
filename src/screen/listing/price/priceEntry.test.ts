import { expect, test } from 'vitest'
import { initializePriceEntry, type PriceSuggestionAction, priceEntryReducer } from './priceEntry'
import { shouldVibrate } from './sliderScale'

const start = (changes: Partial<Parameters<typeof initializePriceEntry>[0]> = {}) =>
  initializePriceEntry({
    listingPrice: 0,
    suggestion: { predictedValueMin: 2000, predictedValueMax: 3000 },
    range: { min: 300, max: 5000 },
    windowWidth: 390,
    ...changes,
  })
const after = (...actions: PriceSuggestionAction[]) => actions.reduce(priceEntryReducer, start())
const type = (value: number | null | undefined) => ({ type: 'textInputChange', value }) as const
const scroll = (position: number) => ({ type: 'positionChange', position }) as const
const near = (position: number) => expect.closeTo(position, 1)

test.each([
  ['without a price', {}, { price: 3000, section: 'justRight', nextPosition: near(517.3) }],
  ['below the scale', { listingPrice: 500 }, { section: 'speedy', nextPosition: 0 }],
  ['above the scale', { listingPrice: 4500 }, { section: 'slow', nextPosition: 776 }],
  ['in a wide window', { windowWidth: 777 }, { isSliderVisible: false, isInputEmpty: true, price: 0 }],
  ['without a suggestion', { suggestion: undefined, listingPrice: 900 }, { isSliderVisible: false, inputValue: 900 }],
  ['with a suggestion that is not allowed', { range: { min: 3500, max: 5000 } }, { isSliderVisible: false }],
  [
    'with a suggestion that is partly allowed',
    { range: { min: 2500, max: 5000 }, listingPrice: 2500 },
    { nextPosition: near(258.7), sliderIntervals: { lowestPrice: 2500, lowestSuggestPrice: 2500, highestPrice: 3500 } },
  ],
])('the price screen opens %s', (_, changes, expected) => {
  expect(start(changes)).toMatchObject(expected)
})

test.each([
  [0, 1000, 'speedy'],
  [200, 1800, 'speedy'],
  [388, 2500, 'justRight'],
  [600, 3300, 'slow'],
  [776, 4000, 'slow'],
])('sliding to %d asks %d', (position, price, section) => {
  expect(after({ type: 'slidingStarted' }, scroll(position))).toMatchObject({ price, inputValue: price, section })
})

test('a typed price moves the slider, and the slider does not round it in return', () => {
  expect(after(type(3549))).toMatchObject({ nextPosition: near(659.3) })
  expect(after(type(3549), scroll(659))).toMatchObject({ price: 3549, inputValue: 3549, nextPosition: undefined })
})

test('an emptied or unsettled field says so and leaves the slider alone', () => {
  expect(after(type(undefined))).toMatchObject({ isInputDebouncing: true, price: 3000 })
  expect(after(type(undefined), type(null))).toMatchObject({
    isInputDebouncing: false,
    isInputEmpty: true,
    price: 3000,
  })
})

test.each([
  [10, 0, true],
  [380, 390, true],
  [380, 388, false],
  [600, 601, true],
  [600, 600, false],
  [300, 310, false],
])('a move from %d to %d vibrates: %s', (previous, next, expected) => {
  expect(shouldVibrate(previous, next)).toBe(expected)
})
