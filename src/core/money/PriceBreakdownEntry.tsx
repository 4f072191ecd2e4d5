/*
 * Draws one line of a price breakdown, with the title and an optional help button at the start and
 * the amount at the end. The line itself carries its texts and looks; small gray type is used for
 * what it leaves out.
 */
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { type ColorKey, HelpButton, holdsHelpButton, spacings, Text, type TypographyKey, testIDs } from '@/design'
import { PriceBreakdownRow } from './PriceBreakdownRow'

export interface PriceLine {
  title: string
  /** In cents; fees are negative. */
  value: number
  /**
   * Shown by a help button beside the title; absent or empty, there is no button.
   */
  tooltip?: string
  /**
   * Blanks the amount but keeps the title and the rest of the line.
   */
  valueHidden?: boolean
  titleTypography?: TypographyKey
  titleColor?: ColorKey
  valueTypography?: TypographyKey
  valueColor?: ColorKey
}

interface Props<Line> {
  item: Line
  testID?: string
  /**
   * Asked only for a value of exactly 0, to show a word in place of a zero amount for example.
   */
  zeroFormatter?: (line: Line) => string
}

export function PriceBreakdownEntry<Line extends PriceLine>({ item, testID, zeroFormatter }: Props<Line>) {
  const formatCurrency = useFormatCurrency()
  const { titleTypography = 'p3', titleColor = 'mediumGray', valueTypography = 'p3', valueColor = 'mediumGray' } = item
  // A value of -250 is always formatted as currency, and so is 0 when no zeroFormatter is given.
  const amount = item.value === 0 && zeroFormatter ? zeroFormatter(item) : formatCurrency(item.value)
  const ids = testIDs.components.PriceBreakdownEntry(testID)

  return (
    <PriceBreakdownRow testID={ids.ID} style={item.tooltip ? holdsHelpButton : undefined}>
      <View style={styles.titleArea}>
        <Text typography={titleTypography} color={titleColor} testID={ids.title.ID} style={styles.title}>
          {item.title}
        </Text>
        {item.tooltip ? <HelpButton message={item.tooltip} /> : null}
      </View>
      <Text typography={valueTypography} color={valueColor}>
        {item.valueHidden ? '' : amount}
      </Text>
    </PriceBreakdownRow>
  )
}

/**
 * The title area takes the free width, and the title may shrink within it, so a long one wraps and
 * leaves room for the help button.
 */
const styles = StyleSheet.create({
  titleArea: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacings.micro, marginEnd: spacings.tiny },
  title: { flexShrink: 1 },
})
