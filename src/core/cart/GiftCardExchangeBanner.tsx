/*
 * Advertises the exchange of gift cards in the cart or the credit settings and opens its web page
 * on a tap. The outer component checks the experiment, and the inner one does the rest: it reports
 * a view after navigation and a tap before the page opens. Both events carry trackSource, so the
 * two places can be told apart.
 */
import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { makeIsGiftCardExperimentEnabled } from '@/core/experiments/experimentSelectors'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import { colors, Illustration, LabelChip, PlatformPressable, spacings, Text, useHorizontalMargin } from '@/design'
import giftCards from '@/design/art/gift-cards.svg'
import { gift_card_exchange_banner_tap, gift_card_exchange_banner_view } from './cartEvents'

type Props = { trackSource: 'cart' | 'settings_credit'; style?: StyleProp<ViewStyle> }

/**
 * The check sits in a component of its own so that ShownBanner isn't mounted outside the
 * experiment. Its effect would otherwise report a view of a banner nobody sees.
 */
export function GiftCardExchangeBanner(props: Props) {
  return useMemoizedAppSelector(makeIsGiftCardExperimentEnabled) ? <ShownBanner {...props} /> : null
}

function ShownBanner({ trackSource, style }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { openURL } = useWeb()
  const { makeWebURL } = useVendaroURL()
  const inset = useHorizontalMargin()
  const title = t('gift-card:trade-unused-gift-cards')
  const lines = [t('gift-card:put-them-to-good-use'), t('gift-card:swap-shop-score')]

  // The cancel function is returned as the effect's cleanup, so leaving the screen before the
  // navigation has settled drops the pending view event. A changed trackSource cancels the old
  // call and schedules a new one.
  useEffect(
    () => runAfterNavigation(() => dispatch(gift_card_exchange_banner_view.trackThunk({ source: trackSource }))).cancel,
    [dispatch, trackSource],
  )

  // The tap is dispatched first, then the page is opened without waiting for the tracking to
  // finish.
  function open() {
    dispatch(gift_card_exchange_banner_tap.trackThunk({ tapSource: trackSource }))
    openURL(makeWebURL('/us/gift-card-exchange/'))
  }

  // The label joins the title and both lines with commas, so a screen reader announces the link as
  // one phrase. The "New" chip is not part of it.
  return (
    <PlatformPressable
      useForeground
      accessibilityRole="link"
      accessibilityLabel={[title, ...lines].join(', ')}
      style={[styles.banner, inset, style]}
      onPress={open}
    >
      <View style={styles.texts}>
        <LabelChip kind="emphasis" title="New" />
        <Text typography="h4">{title}</Text>
        <Text typography="p4">{lines.join('\n')}</Text>
      </View>
      <Illustration source={giftCards} style={styles.drawing} />
    </PlatformPressable>
  )
}

/**
 * The hidden overflow clips the drawing to the rounded corners, and the texts have no end padding
 * because the drawing follows directly.
 */
const styles = StyleSheet.create({
  banner: { flexDirection: 'row', borderRadius: 4, overflow: 'hidden', backgroundColor: colors.primaryHighlight },
  texts: { flex: 1, gap: spacings.micro, padding: spacings.xSmall, paddingEnd: 0 },
  drawing: { width: 113, height: 132, alignSelf: 'flex-end' },
})
