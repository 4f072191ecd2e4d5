/*
 * Shows a title, with an optional help button, and a body with an optional element at its end.
 * LAYOUTS holds what differs between stacking the two and setting them side by side; the component
 * picks one and combines it with the styles that both share.
 */
import type { ComponentType, ReactNode } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { HelpButton } from '../field/HelpButton'
import { Icon } from '../icon/Icon'
import { useGrids } from '../layout/useGrids'
import { useIsAccessibilityFontScale, usePixelRatioFontScale } from '../text/fontScale'
import { Text } from '../text/Text'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'

/**
 * Applies side by side, at normal font scale. It grows with the text but doesn't shrink: a scale
 * of 1.5 gives 153, one of 0.8 still 102.
 */
const TITLE_WIDTH = 102

type Props = ViewProps & {
  kind?: 'vertical' | 'horizontal'
  title: string
  body: ReactNode
  /**
   * A component, not an element: it is rendered without props.
   */
  end?: 'arrow' | ComponentType
  verticalPaddingKind?: 'regular' | 'small'
  onHelpButtonPress?: () => void
}

export function InfoListItem({
  kind = 'vertical',
  title,
  body,
  end,
  verticalPaddingKind = 'regular',
  onHelpButtonPress,
  style,
  ...viewProps
}: Props) {
  // Hooks must run on every render, so the font scale check stands first in the condition below,
  // where kind can't short-circuit it.
  const { margin } = useGrids()
  const fontScale = usePixelRatioFontScale()
  // Very large text leaves no room for two columns.
  const isRow = !useIsAccessibilityFontScale() && kind === 'horizontal'
  const layout = LAYOUTS[isRow ? 'horizontal' : 'vertical']
  const paddingVertical = verticalPaddingKind === 'regular' ? spacings.xSmall : spacings.tiny
  const End = end === 'arrow' ? Arrow : end

  // The caller's style comes last and so wins over the paddings set here.
  return (
    <View style={[layout.item, { paddingVertical, paddingHorizontal: margin }, style]} {...viewProps}>
      <View
        style={[styles.row, styles.titleBlock, layout.title, isRow && { width: TITLE_WIDTH * Math.max(1, fontScale) }]}
      >
        <Text typography="h6" style={styles.title}>
          {title}
        </Text>
        {onHelpButtonPress && <HelpButton onPress={onHelpButtonPress} />}
      </View>
      <View style={[styles.row, layout.body]}>
        <View style={styles.body}>{body}</View>
        {End && (
          <View style={styles.end}>
            <End />
          </View>
        )}
      </View>
    </View>
  )
}

function Arrow() {
  return <Icon kind="right_24" color={colors.lightGray} style={styles.arrow} />
}

/**
 * Both layouts have the same three keys, so the component can apply either in the same way.
 */
const LAYOUTS = {
  vertical: StyleSheet.create({ item: {}, title: { paddingBottom: spacings.xSmall }, body: {} }),
  horizontal: StyleSheet.create({
    item: { flexDirection: 'row', alignItems: 'flex-start' },
    // As high as a line of the body, so that both stand on one line.
    title: { minHeight: 22, marginEnd: spacings.xxSmall },
    body: { flex: 1 },
  }),
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  title: { flexShrink: 1 },
  titleBlock: { gap: spacings.micro },
  body: { flex: 1 },
  end: { paddingStart: spacings.xSmall },
  // The visible edge of the glyph stands on the margin, and its box doesn't make the row higher than a line.
  arrow: { marginEnd: -spacings.tiny, marginVertical: -1 },
})
