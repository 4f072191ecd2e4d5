import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { Animated, StyleSheet, useWindowDimensions } from 'react-native'
import { useReducedMotion } from 'react-native-reanimated'
import Svg, { Rect } from 'react-native-svg'
import { NUMBER_OF_DS_GRID_COLUMNS } from '@/core/item/tile/GridItemListRow'
import { useAddContentLoaderBreadcrumb } from '@/core/ui/useAddContentLoaderBreadcrumb'
import { colors, type Grids, hasNativeDriver, spacings, useGrids } from '@/design'
import { api } from '@/schema/api'
import { arrayOfSize } from '@/util/lists'

const ROWS = 6
const TITLE = { width: 160, height: 20 }
const SELL_BLOCK_HEIGHT = 160

export function HomeLayoutPlaceholder({ tab }: { tab: api.HomeTab }) {
  const isFocused = useIsFocused()
  const { width, height } = useWindowDimensions()
  const { addBreadcrumb } = useAddContentLoaderBreadcrumb()

  useEffect(() => {
    addBreadcrumb('content_loader_props', { isFocused, height, width })
  }, [addBreadcrumb, isFocused, height, width])

  return isFocused && width >= 0 && height >= 0 ? <Skeleton tab={tab} width={width} height={height} /> : null
}

function Skeleton({ tab, width, height }: { tab: api.HomeTab; width: number; height: number }) {
  const { t } = useTranslation()
  const grids = useGrids()
  const opacity = usePulse()
  return (
    <Animated.View
      role="progressbar"
      aria-label={t('accessibility:loading')}
      style={[styles.skeleton, { paddingHorizontal: grids.margin, opacity }]}
    >
      <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`} style={styles.drawing}>
        {shapesOf(tab, grids, width).map((shape, position) => (
          <Rect key={position} {...shape} rx={4} fill={colors.ultraLightGray} />
        ))}
      </Svg>
    </Animated.View>
  )
}

function usePulse() {
  const opacity = useRef(new Animated.Value(1)).current
  const isStill = useReducedMotion()
  useEffect(() => {
    if (isStill) return
    const fadeTo = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: 800, useNativeDriver: hasNativeDriver })
    const pulse = Animated.loop(Animated.sequence([fadeTo(0.5), fadeTo(1)]))
    pulse.start()
    return () => pulse.stop()
  }, [opacity, isStill])
  return opacity
}

function shapesOf(tab: api.HomeTab, grids: Grids, width: number) {
  const hasTitles = tab !== api.HomeTab.FOLLOWING
  const hasBlock = tab === api.HomeTab.SELL
  const side = grids.width(NUMBER_OF_DS_GRID_COLUMNS)
  const tileSpacing = hasTitles ? spacings.medium : 0
  const pitch = TITLE.height + (hasTitles ? spacings.xxSmall : 0) + side + tileSpacing
  const top = hasBlock ? SELL_BLOCK_HEIGHT + spacings.medium : 0

  const rows = arrayOfSize(ROWS).flatMap((row) => {
    const y = top + pitch * row
    const tiles = arrayOfSize(grids.numItemsPerRow(NUMBER_OF_DS_GRID_COLUMNS)).map((column) => ({
      x: (side + spacings.tiny) * column,
      y: y + tileSpacing,
      width: side,
      height: side,
    }))
    return hasTitles ? [{ x: 0, y, ...TITLE }, ...tiles] : tiles
  })
  return hasBlock ? [{ x: 0, y: 0, width: width - 2 * grids.margin, height: SELL_BLOCK_HEIGHT }, ...rows] : rows
}

const styles = StyleSheet.create({
  skeleton: { flex: 1, overflow: 'hidden', paddingVertical: spacings.standard },
  drawing: { flexShrink: 0 },
})
