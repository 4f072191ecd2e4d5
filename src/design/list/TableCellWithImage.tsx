/*
 * Lays out a table row: an image box, a column of up to five texts and something at the end. Each
 * piece of content goes through `Slot`, which draws a string itself and otherwise offers the
 * slot's text style through context. `TableCellText` picks that style up, so a caller can nest a
 * text in its own markup and still match the cell.
 */
import { createContext, type ReactNode, use } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { useGrids } from '../layout/useGrids'
import { useIsAccessibilityFontScale } from '../text/fontScale'
import { Text, type TextProps } from '../text/Text'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'

export const startSizes = { regular: 64, small: 48 } as const

const endStyle = { typography: 'p4', textColor: 'mediumGray', iconColor: colors.mediumGray } as const

type Weight = 'regular' | 'semibold'

export type TableCellWithImageProps = ViewProps & {
  start?: ReactNode
  startSize?: keyof typeof startSizes
  top?: ReactNode
  title?: ReactNode
  titleStyle?: Weight
  isTitleMultipleLines?: boolean
  body?: ReactNode
  bodyStyle?: Weight
  subtext?: ReactNode
  bottom?: ReactNode
  /**
   * A function receives the end slot's style, for content such as icons that cannot take their
   * colour from `TableCellText`.
   */
  end?: ReactNode | ((style: typeof endStyle) => ReactNode)
}

export function TableCellWithImage({
  start,
  startSize = 'regular',
  top,
  title,
  titleStyle,
  isTitleMultipleLines = false,
  body,
  bodyStyle,
  subtext,
  bottom,
  end,
  style,
  ...props
}: TableCellWithImageProps) {
  const { margin } = useGrids()
  // Large text gets a second line before it is cut off; `isTitleMultipleLines` lifts the limit
  // altogether.
  const titleLines = useIsAccessibilityFontScale() ? 2 : 1
  const side = startSizes[startSize]
  // Resolved before drawing, so that a function returning null leaves no empty box with a margin.
  const endContent = typeof end === 'function' ? end(endStyle) : end
  return (
    <View {...props} style={[styles.row, { paddingHorizontal: margin }, style]}>
      {start ? <View style={[styles.start, { width: side, height: side }]}>{start}</View> : null}
      <View style={styles.column}>
        <Slot content={top} typography="p4" color="mediumGray" />
        <Slot
          content={title}
          typography={titleStyle === 'semibold' ? 'h5' : 'p2'}
          numberOfLines={isTitleMultipleLines ? undefined : titleLines}
        />
        <Slot content={body} typography={bodyStyle === 'semibold' ? 'h6' : 'p3'} />
        <Slot content={subtext} typography="p4" color="mediumGray" />
        <Slot content={bottom} typography="p4" color="mediumGray" />
      </View>
      {endContent ? (
        <View style={styles.end}>
          <Slot content={endContent} typography={endStyle.typography} color={endStyle.textColor} />
        </View>
      ) : null}
    </View>
  )
}

/**
 * The empty default makes a `TableCellText` outside any slot an ordinary `Text`.
 */
const SlotStyleContext = createContext<TextProps>({})

/** A text in the style of the cell's slot that it stands in. */
export function TableCellText(props: TextProps) {
  // The text's own props come last and win over the slot's.
  return <Text {...use(SlotStyleContext)} {...props} />
}

function Slot({ content, ...textProps }: TextProps & { content: ReactNode }) {
  // An empty string counts as no content, so it takes up no line and no gap in the column.
  if (!content) return null
  if (typeof content === 'string') return <Text {...textProps}>{content}</Text>
  return <SlotStyleContext value={textProps}>{content}</SlotStyleContext>
}

/**
 * The row centres its parts, but the image box stays at the top beside a tall column of text.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: spacings.xSmall },
  start: { alignSelf: 'flex-start', alignItems: 'center', justifyContent: 'center', marginEnd: spacings.xSmall },
  column: { flex: 1, gap: spacings.nano },
  end: { marginStart: spacings.xxSmall },
})
