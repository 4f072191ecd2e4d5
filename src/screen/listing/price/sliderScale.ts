export const SLIDER_WIDTH = 776
export const SECTION_WIDTH = SLIDER_WIDTH / 3
const startMiddleSection = SECTION_WIDTH
const startRightSection = 2 * SECTION_WIDTH
export const INITIAL_SUGGESTION_POSITION = startRightSection

const HAPTIC_TICKS = [SECTION_WIDTH / 2, startMiddleSection, SLIDER_WIDTH / 2]

/** The prices at the borders of the slider's three thirds. */
export type SliderIntervals = {
  lowestPrice: number
  lowestSuggestPrice: number
  highestSuggestPrice: number
  highestPrice: number
}
export type PriceSection = 'speedy' | 'justRight' | 'slow'
export type PriceBounds = {
  minPrice: number
  lowestSuggestPrice: number
  highestSuggestPrice: number
  maxPrice: number
}

type Scale = { intervals: SliderIntervals; sliderWidth: number }

/** Each outer third spans as much as the suggestion, unless the allowed range cuts it short. */
export function calculateSliderIntervals({ minPrice, lowestSuggestPrice, highestSuggestPrice, maxPrice }: PriceBounds) {
  const spread = highestSuggestPrice - lowestSuggestPrice
  return {
    lowestPrice: Math.max(lowestSuggestPrice - spread, minPrice),
    lowestSuggestPrice,
    highestSuggestPrice,
    highestPrice: Math.min(highestSuggestPrice + spread, maxPrice),
  }
}

function thirdsOf({ lowestPrice, lowestSuggestPrice, highestSuggestPrice, highestPrice }: SliderIntervals) {
  return [
    { third: 0, from: lowestPrice, to: lowestSuggestPrice },
    { third: 1, from: lowestSuggestPrice, to: highestSuggestPrice },
    { third: 2, from: highestSuggestPrice, to: highestPrice },
  ] as const
}

/** In whole dollars. */
export function mapPositionToPrice({ intervals, sliderWidth, position }: Scale & { position: number }) {
  const width = sliderWidth / 3
  const thirds = thirdsOf(intervals)
  const { third, from, to } = thirds.find(({ third }) => position <= (third + 1) * width) ?? thirds[2]
  return 100 * Math.round((from + ((to - from) / width) * (position - third * width)) / 100)
}

export function mapPriceToPosition({ intervals, sliderWidth, price }: Scale & { price: number }) {
  if (price < intervals.lowestPrice) return 0
  const found = thirdsOf(intervals).find(({ to }) => price <= to)
  if (!found) return sliderWidth
  const { third, from, to } = found
  const share = to === from ? 1 : (price - from) / (to - from)
  return ((third + share) * sliderWidth) / 3
}

export const isOnScale = (price: number, { lowestPrice, highestPrice }: SliderIntervals) =>
  lowestPrice <= price && price <= highestPrice

export function calculateSection(price: number, intervals: SliderIntervals): PriceSection {
  if (price > intervals.highestSuggestPrice) return 'slow'
  return price < intervals.lowestSuggestPrice ? 'speedy' : 'justRight'
}

export function shouldVibrate(previous: number, next: number) {
  if (next === previous) return false
  if (next >= startRightSection || next === 0) return true
  return HAPTIC_TICKS.some((tick) => Math.min(previous, next) < tick && tick < Math.max(previous, next))
}
