/*
 * Explains to a seller why an order's shipping cost was adjusted, comparing the weight and cost of
 * the chosen label with those of the package. All figures arrive as route params, so the screen
 * fetches none of them. It works out the remaining earnings from the original earnings and the
 * amount due, and the footer offers a help article when something is owed.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { FormScreen } from '@/core/ui/FormScreen'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Bubble, colors, Divider, Frame, spacings, Text, TextButton, type TypographyKey, useGrids } from '@/design'
import { ItemDetailSummary } from '../sections/ItemDetailSummary'

/**
 * alignmentPercentage is a fraction from 0 to 1, not a number up to 100, and is measured from the
 * side that alignmentDirection names.
 */
type Alignment = { layoutWidth: number; alignmentPercentage: number; alignmentDirection: 'from-start' | 'from-end' }

/**
 * Keeps the position of the bubble's triangle, which can be worked out only once the bubble has
 * been laid out. Until then the offset is 0. A later layout with the same width sets the same
 * number, so React does not go on rendering.
 */
function useCalculateBubbleTriangleOffset() {
  const [triangleOffset, setTriangleOffset] = useState(0)
  // The offset is counted on a scale of twice the width, always from the start. For a width of 300
  // and 0.3 from the end, it is 300 * 2 * 0.7 = 420; the same fraction from the start gives 180.
  const calculateTriangleOffset = ({ layoutWidth, alignmentPercentage, alignmentDirection }: Alignment) =>
    setTriangleOffset(
      layoutWidth * 2 * (alignmentDirection === 'from-start' ? alignmentPercentage : 1 - alignmentPercentage),
    )
  return { triangleOffset, calculateTriangleOffset }
}

export function ShippingAdjustmentScreen() {
  // The type in the data picks the title by its translation key, so each type needs a title of its
  // own, such as title-overweight.
  const { itemId, shippingAdjustmentData: data } = useAppRouteParams('ShippingAdjustment')
  const { t } = useTranslation()
  // Applied as a negative margin around the item summary, widening it by one grid margin on each
  // side.
  const { margin } = useGrids()
  const formatCurrency = useFormatCurrency()
  const { triangleOffset, calculateTriangleOffset } = useCalculateBubbleTriangleOffset()
  // Missing amounts count as zero, so the sums below never become NaN. With earnings of 40 and 6
  // due, the lines show 40, -6 and 34; if more is due than was earned, the last one is negative.
  const [amountDue, earnings] = [data.amountDue ?? 0, data.originalEarnings ?? 0]
  // An empty carrier name also falls back to the general wording, which is why this is not a
  // nullish check.
  const carrier = data.carrier || t('order-status:adjustment.the-carrier')

  return (
    <FormScreen footer={<Footer hasSurcharge={amountDue > 0} />}>
      <View style={styles.group}>
        <Text typography="h2" accessibilityRole="header">
          {t(`order-status:adjustment.title-${data.type}`)}
        </Text>
        <Text typography="p2" color="mediumGray">
          {t('order-status:adjustment.subtitle')}
        </Text>
        <View style={{ marginHorizontal: -margin }}>
          <ItemDetailSummary itemId={itemId} additionalSource="ShippingAdjustment" soldTimeText={data.soldTimeText} />
        </View>
        <Frame>
          <View style={styles.pair}>
            <Figure label={t('order-status:adjustment.label-weight')} value={data.selectedLabelWeight} />
            <Figure isEnd label={t('order-status:adjustment.actual-weight')} value={data.packageWeight} />
          </View>
          <View style={[styles.pair, styles.costs]}>
            <Figure
              label={t('order-status:adjustment.label-cost')}
              value={formatCurrency(data.selectedLabelCost ?? 0)}
            />
            <Figure
              isEnd
              label={t('order-status:adjustment.actual-cost')}
              value={formatCurrency(data.packageCost ?? 0)}
            />
          </View>
        </Frame>
        <Bubble
          kind="outlinedWhite"
          triangleOffset={triangleOffset}
          onLayout={({ nativeEvent }) =>
            calculateTriangleOffset({
              layoutWidth: nativeEvent.layout.width,
              alignmentPercentage: 0.3,
              alignmentDirection: 'from-end',
            })
          }
        >
          <Text typography="p3" style={styles.remark}>
            {t('order-status:adjustment.disclaimer', { carrier })}
          </Text>
        </Bubble>
      </View>
      <Divider />
      <View style={styles.group}>
        <Line name={t('order-status:adjustment.original-earnings')} amount={formatCurrency(earnings)} />
        <Line name={t('order-status:adjustment.amount-due')} amount={formatCurrency(-amountDue)} />
        <Text typography="p4" color="mediumGray">
          {t('order-status:adjustment.amount-due-hint')}
        </Text>
        <Line
          typography="h4"
          name={t('order-status:adjustment.earnings')}
          amount={formatCurrency(earnings - amountDue)}
        />
      </View>
      <View style={styles.group}>
        <Text typography="h5">{t('order-status:adjustment.tip-title')}</Text>
        <Text typography="p3" color="mediumGray">
          {t('order-status:adjustment.tip')}
        </Text>
      </View>
    </FormScreen>
  )
}

/**
 * Marked accessible so that a screen reader reads the label and its value as one element. A
 * missing value leaves the label standing alone. With isEnd the figure keeps to its own width,
 * within limits, and its neighbour fills the rest.
 */
function Figure({ label, value, isEnd }: { label: string; value?: string | null; isEnd?: boolean }) {
  return (
    <View accessible style={isEnd ? styles.endFigure : styles.fill}>
      <Text typography="p3" color="mediumGray">
        {label}
      </Text>
      <Text typography="h4">{value}</Text>
    </View>
  )
}

/**
 * The name takes up the free width, which pushes the amount to the end of the row. The typography
 * applies to both, so the total stands out as a whole.
 */
function Line({ name, amount, typography = 'p2' }: { name: string; amount: string; typography?: TypographyKey }) {
  return (
    <View accessible style={styles.row}>
      <Text typography={typography} style={styles.fill}>
        {name}
      </Text>
      <Text typography={typography}>{amount}</Text>
    </View>
  )
}

/**
 * Both buttons stretch equally, so they share the row in halves, and the closing button fills it
 * when no surcharge is due.
 */
function Footer({ hasSurcharge }: { hasSurcharge: boolean }) {
  const { t } = useTranslation()
  // The closing button checks the focus before going back, so a second tap while the screen is
  // leaving does not close the one beneath it.
  const navigation = useAppNavigation()
  const helpCenter = useHelpCenter()
  const learnMore = () => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.COST_ADJUSTMENT)

  return (
    <View style={styles.row}>
      {hasSurcharge && (
        <TextButton kind="text" title={t('common:learn-more')} style={styles.fill} onPress={learnMore} />
      )}
      <TextButton
        kind="filledPrimary"
        title={t('common:got-it')}
        style={styles.fill}
        onPress={() => navigation.isFocused() && navigation.goBack()}
      />
    </View>
  )
}

/**
 * The costs style is laid over pair, adding just the background, so the weight and cost rows keep
 * the same spacing.
 */
const styles = StyleSheet.create({
  group: { gap: spacings.tiny },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  fill: { flex: 1 },
  pair: { flexDirection: 'row', gap: spacings.xSmall, padding: spacings.xSmall },
  remark: { padding: spacings.xxSmall },
  costs: { backgroundColor: colors.paperWhite },
  // With large text both labels wrap, rather than one of them within its words.
  endFigure: { minWidth: 124, maxWidth: '50%' },
})
