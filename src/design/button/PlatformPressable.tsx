import { type ComponentProps, useState } from 'react'
import { Platform, StyleSheet, View, type ViewStyle } from 'react-native'
import { colors, withOpacity } from '../tokens/colors'
import { Pressable } from './Pressable'

export const highlightColors = {
  mediumGray: withOpacity(colors.mediumGray, 0.16),
  black: withOpacity(colors.black, 0.12),
  none: colors.transparent,
}

/** For a rounded pressable. Only the ripple needs clipping; in the browser it would cut off the hit slop. */
export const clipsRipple = { overflow: Platform.OS === 'android' ? 'hidden' : 'visible' } as const

export type PlatformPressableProps = ComponentProps<typeof Pressable> & {
  /** Draws the feedback over the content instead of under it. */
  useForeground?: boolean
  highlightColor?: keyof typeof highlightColors
}

export function PlatformPressable({
  useForeground = false,
  highlightColor = 'mediumGray',
  android_ripple,
  children,
  ...props
}: PlatformPressableProps) {
  const color = highlightColors[highlightColor]

  if (Platform.OS === 'android') {
    const ripple = useForeground ? { color, foreground: true } : (android_ripple ?? { color, borderless: false })
    return (
      <Pressable accessibilityRole="button" android_ripple={ripple} {...props}>
        {children}
      </Pressable>
    )
  }

  const { borderRadius } = (typeof props.style !== 'function' && StyleSheet.flatten(props.style)) || {}
  return (
    <Pressable accessibilityRole="button" {...props}>
      {(state) => {
        const highlight = <Highlight isShown={state.pressed} color={color} borderRadius={borderRadius} />
        return (
          <>
            {!useForeground && highlight}
            {typeof children === 'function' ? children(state) : children}
            {useForeground && highlight}
          </>
        )
      }}
    </Pressable>
  )
}

type HighlightProps = { isShown: boolean; color: string } & Pick<ViewStyle, 'borderRadius'>

/** Mounted by the first press and then kept: taking it out would cost a layout just when the tap is to be answered. */
function Highlight({ isShown, color, borderRadius }: HighlightProps) {
  const [isMounted, setIsMounted] = useState(false)
  if (isShown && !isMounted) setIsMounted(true)
  if (!isMounted) return null
  const backgroundColor = isShown ? color : colors.transparent
  return <View aria-hidden style={[styles.highlight, { backgroundColor, borderRadius }]} />
}

const styles = StyleSheet.create({
  highlight: { position: 'absolute', inset: 0, pointerEvents: 'none' },
})
