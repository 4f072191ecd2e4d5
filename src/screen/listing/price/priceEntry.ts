import {
  calculateSection,
  calculateSliderIntervals,
  INITIAL_SUGGESTION_POSITION,
  mapPositionToPrice,
  mapPriceToPosition,
  type PriceBounds,
  type PriceSection,
  SLIDER_WIDTH,
  type SliderIntervals,
  shouldVibrate,
} from './sliderScale'

/** Null: the field is empty. Absent: the typing has not settled. */
type InputValue = number | null | undefined
type Input = { inputValue: InputValue; isInputDebouncing: boolean; isInputEmpty: boolean; price: number }

type PlainState = Input & { isSuggestionEnabled: false; isSliderVisible: false }
type SliderState = Input & {
  isSuggestionEnabled: true
  isSliderVisible: true
  /** The slider has moved the price and has not rested since. */
  isSliderDebouncing: boolean
  isSliding: boolean
  position: number
  /** Where the screen has to move the slider. */
  nextPosition?: number
  shouldVibrate: boolean
  section: PriceSection
  sliderIntervals: SliderIntervals
}
type PriceSuggestionState = PlainState | SliderState

export type PriceSuggestionAction =
  | { type: 'textInputChange'; value: InputValue }
  | { type: 'positionChange'; position: number }
  | { type: 'slidingStarted' | 'slidingPaused' | 'slidingEnded' }

const input = (value: InputValue) => ({
  inputValue: value,
  isInputDebouncing: value === undefined,
  isInputEmpty: value === null,
})

const atPrice = (price: number, intervals: SliderIntervals) => ({
  ...input(price),
  price,
  section: calculateSection(price, intervals),
})

const initializeNoSuggestionReducerState = (listingPrice = 0): PlainState => ({
  ...input(listingPrice || null),
  price: listingPrice,
  isSuggestionEnabled: false,
  isSliderVisible: false,
})

function initializeSuggestionReducerState({ listingPrice, ...bounds }: PriceBounds & { listingPrice?: number }) {
  const intervals = calculateSliderIntervals(bounds)
  const position = listingPrice
    ? mapPriceToPosition({ intervals, sliderWidth: SLIDER_WIDTH, price: listingPrice })
    : INITIAL_SUGGESTION_POSITION
  return {
    ...atPrice(listingPrice || intervals.highestSuggestPrice, intervals),
    isSuggestionEnabled: true,
    isSliderVisible: true,
    isSliderDebouncing: false,
    isSliding: false,
    position,
    nextPosition: position,
    shouldVibrate: false,
    sliderIntervals: intervals,
  } satisfies SliderState
}

type Start = {
  listingPrice: number
  suggestion?: { predictedValueMin: number; predictedValueMax: number }
  range?: { min: number; max: number }
  windowWidth: number
}

export function initializePriceEntry({ listingPrice, suggestion, range, windowWidth }: Start): PriceSuggestionState {
  const plain = initializeNoSuggestionReducerState(listingPrice)
  if (!suggestion || !range || windowWidth > SLIDER_WIDTH) return plain
  // Uncut, a suggestion beyond the allowed range would make a third run backwards.
  const lowestSuggestPrice = Math.max(suggestion.predictedValueMin, range.min)
  const highestSuggestPrice = Math.min(suggestion.predictedValueMax, range.max)
  if (lowestSuggestPrice >= highestSuggestPrice) return plain
  const bounds = { minPrice: range.min, maxPrice: range.max, lowestSuggestPrice, highestSuggestPrice }
  return initializeSuggestionReducerState({ listingPrice, ...bounds })
}

function noSuggestionReducer(state: PlainState, action: PriceSuggestionAction): PlainState {
  if (action.type !== 'textInputChange' || action.value === state.inputValue) return state
  return { ...state, ...input(action.value), price: action.value ?? 0 }
}

function suggestionReducer(state: SliderState, action: PriceSuggestionAction): SliderState {
  const scale = { intervals: state.sliderIntervals, sliderWidth: SLIDER_WIDTH }
  const movedTo = (position: number) => ({ position, shouldVibrate: shouldVibrate(state.position, position) })

  switch (action.type) {
    case 'textInputChange': {
      const { value } = action
      if (value === state.inputValue) return state
      if (typeof value !== 'number') return { ...state, ...input(value) }
      const nextPosition = mapPriceToPosition({ ...scale, price: value })
      return { ...state, ...atPrice(value, scale.intervals), ...movedTo(nextPosition), nextPosition }
    }
    case 'positionChange': {
      const { position } = action
      if (position === state.position) return state
      // The screen's own move follows the price, and must not change it in turn.
      if (!state.isSliding) return { ...state, position, nextPosition: undefined, shouldVibrate: false }
      const priced = atPrice(mapPositionToPrice({ ...scale, position }), scale.intervals)
      return { ...state, ...priced, ...movedTo(position), nextPosition: undefined, isSliderDebouncing: true }
    }
    case 'slidingStarted':
      return { ...state, isSliding: true }
    case 'slidingPaused':
      return { ...state, isSliderDebouncing: false }
    case 'slidingEnded':
      return { ...state, isSliding: false, isSliderDebouncing: false }
    default:
      throw new Error('Unrecognized action in price suggestion reducer')
  }
}

export const priceEntryReducer = (state: PriceSuggestionState, action: PriceSuggestionAction): PriceSuggestionState =>
  state.isSuggestionEnabled ? suggestionReducer(state, action) : noSuggestionReducer(state, action)
