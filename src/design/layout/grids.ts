/*
 * Works out how many items stand in a row and how wide each may be in a window of a given size.
 * `Grids` divides 12, 24 or 36 columns by an item's span, which large text widens, while
 * `FullBleedGrids` picks a fixed count from the window's shape. In both, the width is what margins
 * and gutters leave, shared among the items.
 */
import { spacings } from '../tokens/spacings'

export const PHONE_WIDTH_NUM_COLS = 12
/** A page of text grows no wider than this. */
export const READABLE_WIDTH = 720

const TABLET_WIDTH = 720
const DESKTOP_WIDTH = 1280
/** Up to this font scale, items keep their size. */
const HARMLESS_FONT_SCALE = 1.33

const columnsFor = (itemsPerRow: number) => PHONE_WIDTH_NUM_COLS / itemsPerRow
/**
 * The lookup needs the very same number, so pass 12 / 7 and not 1.71 to have the count rounded.
 */
const WHOLE_ITEM_SPANS = new Set(Array.from({ length: PHONE_WIDTH_NUM_COLS }, (_, index) => columnsFor(index + 1)))
const HALF_ITEM_SPANS = new Set([1.5, 2.5, 3.5].map(columnsFor))

function roundItems(items: number, columnsPerItem: number) {
  if (WHOLE_ITEM_SPANS.has(columnsPerItem)) return Math.round(items)
  if (HALF_ITEM_SPANS.has(columnsPerItem)) return Math.round(items * 2) / 2
  return items
}

export class Grids {
  readonly margin: number = spacings.xSmall
  readonly gutter: number = spacings.tiny
  readonly size: number
  readonly ratio: number
  readonly scaleMultiplier: number
  readonly numColumns: number

  constructor(size: number, fontScale: number, ratio: number) {
    this.size = size
    this.ratio = ratio
    this.scaleMultiplier = Math.max(1, fontScale / HARMLESS_FONT_SCALE)
    this.numColumns = PHONE_WIDTH_NUM_COLS * (size < TABLET_WIDTH ? 1 : size < DESKTOP_WIDTH ? 2 : 3)
  }

  /** Pass a `scaleMultiplier` of 1 to ignore the font scale. */
  readonly numItemsPerRow = (columnsPerItem: number, scaleMultiplier = this.scaleMultiplier) => {
    // Four columns at font scale 2 widen to about 6.02, so 12 columns hold 1.995 items, which
    // round to 2. `Math.min` keeps a caller from widening the span beyond what the font scale asks
    // for.
    const items = this.numColumns / (columnsPerItem * Math.min(this.scaleMultiplier, scaleMultiplier))
    return Math.max(1, roundItems(items, columnsPerItem))
  }

  readonly width = (columnsPerItem: number, scaleMultiplier?: number) => {
    const items = this.numItemsPerRow(columnsPerItem, scaleMultiplier)
    const width = (this.size - 2 * this.margin - this.gutter * (items - 1)) / items
    // Rounds down to whole pixels, as rounding up could overflow the row: 144.5 points at ratio 3
    // are 433.5 pixels, which gives 433 / 3.
    return Math.floor(width * this.ratio) / this.ratio
  }

  /**
   * Five items in 12 columns get 2 each; more items than columns gives 0.
   */
  readonly numGridColumnsPerItem = (itemsPerRow: number) => Math.floor(this.numColumns / itemsPerRow)
}

export class FullBleedGrids {
  readonly margin: number = spacings.nano
  readonly gutter: number = spacings.nano
  readonly windowDimensions: { width: number; height: number }

  constructor(width: number, height: number) {
    this.windowDimensions = { width, height }
  }

  readonly numItemsPerRow = (): number => {
    const { width, height } = this.windowDimensions
    if (width < TABLET_WIDTH) return 3
    return width > height || width >= DESKTOP_WIDTH ? 7 : 5
  }

  readonly width = () => {
    const items = this.numItemsPerRow()
    return Math.floor((this.windowDimensions.width - 2 * this.margin - this.gutter * (items - 1)) / items)
  }
}
