const FULL_SHARE = 0.85

export interface SheetSizing {
  /** Heights to rest at, lowest first, as percentages of the screen. */
  snapPoints?: readonly string[]
  /** As tall as its content, instead of half the screen. */
  dynamicContentHeight?: boolean
  /** May be dragged up to the full height. */
  expandable?: boolean
  /** Opens at its greatest height. */
  expanded?: boolean
}

interface Measures {
  screen: number
  /** What the keyboard and the status bar leave of the screen. */
  free: number
  /** Handle, header and footer. */
  chrome: number
  content: number
}

/** Whole points only: the panel compares positions exactly to learn whether its list may scroll. */
export function sheetHeights(sizing: SheetSizing, { screen, free, chrome, content }: Measures) {
  const { snapPoints, dynamicContentHeight, expandable, expanded } = sizing
  const given = snapPoints?.map((point) => Math.round((Number.parseFloat(point) / 100) * screen)) ?? []
  const full = Math.max(Math.round(screen * FULL_SHARE), ...given)
  const fitsContent = given.length === 0 && Boolean(dynamicContentHeight) && (!expanded || Boolean(expandable))
  const limit = fitsContent ? Math.min(full, Math.floor(free)) : full
  const first = fitsContent ? Math.min(limit, Math.max(1, Math.ceil(chrome + content))) : Math.round(screen / 2)

  let heights = [first]
  if (given.length > 0) heights = given
  else if (expandable) heights = first < full ? [first, full] : [full]
  else if (expanded) heights = [full]

  return { heights, fitsContent, maxContentHeight: Math.max(0, limit - chrome) }
}
