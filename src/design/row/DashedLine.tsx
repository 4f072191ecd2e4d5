/*
 * Draws a horizontal dashed line as wide as its container and as high as its stroke.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import Svg, { Line } from 'react-native-svg'
import { type ColorKey, colors } from '../tokens/colors'

type Props = {
  dashLength?: number
  dashGap?: number
  dashThickness?: number
  dashColor?: ColorKey
  style?: StyleProp<ViewStyle>
}

/**
 * A stroke is centered on its path, hence y at half the thickness: with 2, a line at y 1 covers 0
 * to 2 and isn't cut off.
 */
export function DashedLine({ dashLength = 4, dashGap = 2, dashThickness = 2, dashColor = 'black', style }: Props) {
  return (
    <Svg width="100%" height={dashThickness} style={style}>
      <Line
        x1={0}
        x2="100%"
        y1={dashThickness / 2}
        y2={dashThickness / 2}
        stroke={colors[dashColor]}
        strokeWidth={dashThickness}
        strokeDasharray={[dashLength, dashGap]}
      />
    </Svg>
  )
}
