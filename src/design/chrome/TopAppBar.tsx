/*
 * Lays out a bar with a centered title between two slots, below the status bar. The title lies on
 * an absolute layer of its own, so uneven slots don't push it off center. The height hook adds the
 * safe area inset and takes no account of a headerStatusBarHeight passed to the component.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Divider } from '../list/Divider'
import { maxFontSizeMultipliers } from '../text/fontScale'
import { Text, type TextLike, type TextProps } from '../text/Text'
import { spacings } from '../tokens/spacings'

type Props = ViewProps & {
  start?: ReactNode
  title?: TextLike
  end?: ReactNode
  hidesDivider?: boolean
  headerStatusBarHeight?: number
}

const BAR_HEIGHT = 44
/**
 * Kept free on both sides of the title: the slot's margin plus 40 for its contents. Wider contents
 * would run over the title.
 */
const BUTTON_ROOM = spacings.xSmall + 40

const titleProps: TextProps = {
  typography: 'h5',
  numberOfLines: 1,
  accessibilityRole: 'header',
  maxFontSizeMultiplier: maxFontSizeMultipliers.standard,
}

export const useTopBarHeight = () => BAR_HEIGHT + useSafeAreaInsets().top

/** For screens that draw their own header. */
export function TopAppBar({ start, title, end, hidesDivider = false, headerStatusBarHeight, style, ...props }: Props) {
  const { top } = useSafeAreaInsets()

  // A headerStatusBarHeight of 0 counts and removes the padding, since ?? replaces just null and
  // undefined. Boolean(title) keeps an empty string from landing in the View outside a Text.
  return (
    <View {...props} style={[{ paddingTop: headerStatusBarHeight ?? top }, style]}>
      <View style={styles.bar}>
        <View style={styles.title}>
          {typeof title === 'function' ? title(titleProps) : Boolean(title) && <Text {...titleProps}>{title}</Text>}
        </View>
        <View style={styles.start}>{start}</View>
        <View style={styles.end}>{end}</View>
      </View>
      {!hidesDivider && <Divider style={styles.divider} />}
    </View>
  )
}

const styles = StyleSheet.create({
  bar: { height: BAR_HEIGHT, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: BUTTON_ROOM,
    end: BUTTON_ROOM,
    alignItems: 'center',
    justifyContent: 'center',
  },
  start: { marginStart: spacings.xSmall },
  end: { marginEnd: spacings.xSmall },
  divider: { position: 'absolute', bottom: 0, start: 0, end: 0 },
})
