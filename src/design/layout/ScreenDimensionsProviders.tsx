import { type ReactNode, useMemo, useState } from 'react'
import { Dimensions, useWindowDimensions } from 'react-native'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'
import { FontScaleContext } from '../text/fontScale'
import { useAppFonts } from '../text/useAppFonts'
import { browserFontScale } from './browser'
import { FullBleedGrids, Grids } from './grids'
import { FullBleedGridsContext, GridsContext } from './useGrids'

export function ScreenDimensionsProviders({ children }: { children: ReactNode }) {
  const { width, scale, fontScale: systemFontScale } = useWindowDimensions()
  const [override, overrideFontScale] = useState<number>()
  const manualFontScale = override ?? browserFontScale
  const fontScale = manualFontScale ?? systemFontScale
  const isManual = manualFontScale !== undefined

  const fontScaling = useMemo(() => ({ fontScale, isManual, overrideFontScale }), [fontScale, isManual])
  const grids = useMemo(() => new Grids(width, fontScale, scale), [width, fontScale, scale])
  // The height changes with the keyboard, which must not redraw every grid.
  const fullBleedGrids = useMemo(() => new FullBleedGrids(width, Dimensions.get('window').height), [width])

  if (!useAppFonts()) return null
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <FontScaleContext value={fontScaling}>
        <GridsContext value={grids}>
          <FullBleedGridsContext value={fullBleedGrids}>{children}</FullBleedGridsContext>
        </GridsContext>
      </FontScaleContext>
    </SafeAreaProvider>
  )
}
