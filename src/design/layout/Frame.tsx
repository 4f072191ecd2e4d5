import type { ComponentProps } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { type ColorKey, colors } from '../tokens/colors'

export type FrameProps = ComponentProps<typeof View> & {
  withShadow?: boolean
  /** Of the outline; a frame with a shadow has none. */
  color?: ColorKey
  contentContainerStyle?: StyleProp<ViewStyle>
}

export function Frame({
  withShadow = false,
  color = 'ultraLightGray',
  style,
  contentContainerStyle,
  children,
  ...props
}: FrameProps) {
  if (!withShadow) {
    return (
      <View {...props} style={[styles.outlined, { borderColor: colors[color] }, style, contentContainerStyle]}>
        {children}
      </View>
    )
  }
  return (
    <View {...props} style={[styles.shadow, style]}>
      <View style={[styles.clip, contentContainerStyle]}>{children}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  outlined: { borderRadius: 4, borderWidth: 1, overflow: 'hidden' },
  shadow: { borderRadius: 4, backgroundColor: colors.white, boxShadow: '0 0 16px rgba(102, 102, 102, 0.2)' },
  clip: { flexGrow: 1, borderRadius: 4, overflow: 'hidden' },
})
