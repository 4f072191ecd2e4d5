/*
 * Picks the tile with the long-press popover or the plain one by an experiment, passing the props
 * on unchanged. The height hook adds up the paddings and text lines that `ItemTilePressable` lays
 * out, so the two must change together.
 */
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { spacings, typographies, useFullBleedGrids, useGrids, usePixelRatioFontScale } from '@/design'
import { ItemTileLongPressable } from './ItemTileLongPressable'
import { ItemTilePressable, type ItemTileProps } from './ItemTilePressable'

export type { ItemTileProps }

export function ItemTile(props: ItemTileProps) {
  const hasQuickActions = useExperiment('app-long-press') === BaseExperimentVariant.EXPERIMENT
  return hasQuickActions ? <ItemTileLongPressable {...props} /> : <ItemTilePressable {...props} />
}

/** The height of a tile without a `CTA`, known before it is laid out. */
export function useItemTileHeight(gridColumns: number, isFullBleed = false) {
  const grids = useGrids()
  const fullBleedGrids = useFullBleedGrids()
  const fontScale = usePixelRatioFontScale()
  // The price lies over the photo and adds nothing; `nano` is the padding above and below
  // together.
  if (isFullBleed) return spacings.nano + fullBleedGrids.width()
  // Three gaps: the padding above, the padding below and the margin over the price row. A line
  // height of 20 at a font scale of 1.5 adds 30.
  return 3 * spacings.tiny + grids.width(gridColumns) + typographies.h6.lineHeight * fontScale
}
