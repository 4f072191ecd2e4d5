import { StyleSheet, View, type ViewProps } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { colors } from '../tokens/colors'

const kinds = {
  filledGray: { backgroundColor: colors.paperWhite, borderColor: colors.transparent },
  outlinedWhite: { backgroundColor: colors.white, borderColor: colors.lightGray },
}

type Props = ViewProps & {
  kind: keyof typeof kinds
  /** The tip stands at half of this from the left edge. */
  triangleOffset: number
}

const TIP = { width: 20, height: 10 }
const BORDER = 1

export function Bubble({ kind, triangleOffset, style, children, ...props }: Props) {
  const look = kinds[kind]

  return (
    <View {...props} style={[styles.bubble, look, style]}>
      <View style={[styles.tip, { left: (triangleOffset - TIP.width) / 2 - BORDER }]}>
        <Svg {...TIP}>
          <Path d="M0 10L10 0l10 10z" fill={look.borderColor} />
          <Path d="M1 10l9-9 9 9z" fill={look.backgroundColor} />
        </Svg>
      </View>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  bubble: { borderRadius: 4, borderWidth: BORDER },
  // Its foot covers the border, so that the outline runs around the tip.
  tip: { position: 'absolute', top: -TIP.height, ...TIP },
})
