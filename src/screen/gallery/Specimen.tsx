/*
 * Lays out a titled block of examples, the building unit of the gallery's pages. The title keeps
 * its side margin in every layout, while the layout style decides the margins and gaps of the
 * examples.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { colors, spacings, Text } from '@/design'

type Props = {
  title: string
  /** "bleed" is for rows that bring their own side margins. */
  layout?: 'column' | 'row' | 'bleed'
  /**
   * Puts a dark ground behind the examples only; the title stays outside it.
   */
  isDark?: boolean
  /**
   * Applied last, so it wins over the layout and dark styles, as when a page widens the `gap` of a
   * row.
   */
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** One labelled group of examples on a gallery page. */
export function Specimen({ title, layout = 'column', isDark = false, style, children }: Props) {
  return (
    <View style={styles.specimen}>
      <Text typography="h7" color="mediumGray" accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <View style={[styles[layout], isDark && styles.dark, style]}>{children}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  specimen: { marginBottom: spacings.standard },
  title: { marginHorizontal: spacings.xSmall, marginBottom: spacings.tiny },
  column: { paddingHorizontal: spacings.xSmall, gap: spacings.xxSmall },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    paddingHorizontal: spacings.xSmall,
    gap: spacings.xxSmall,
  },
  bleed: {},
  dark: { paddingVertical: spacings.xSmall, backgroundColor: colors.darkGray },
})
