import type { Metrics } from 'react-native-safe-area-context'

export const browserFontScale: number | undefined = undefined
export const browserMetrics: Metrics | undefined = undefined
