import { StackActions } from '@react-navigation/native'
import { use, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useLogin } from '@/core/account/useLogin'
import type { CheckoutArgs } from '@/core/checkout/checkoutArgs'
import { ItemDetailContext } from '@/core/item/ItemDetailContext'
import { item_local_tap_checkout_on_local_guide_modal } from '@/core/item/itemEvents'
import { useLoginAsBuyer } from '@/core/item/useLoginAsBuyer'
import { openRoute } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { bypassSheet } from '@/core/navigation/sheetGuard'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { colors, Icon, spacings, TaggedText, Text, TextButton } from '@/design'

const localCheckoutOf = (itemId: string, itemDetailStateId: string | undefined): CheckoutArgs => ({
  type: 'buy-now',
  itemId,
  delivery: { kind: 'local' },
  itemDetailStateId,
})

/** Opened from the item page. It stays under the checkout, unless a sign-in comes between. */
export function ItemDetailLocalCheckoutBottomSheet() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const helpCenter = useHelpCenter()
  const { isLoggedIn } = useLogin()
  const loginAsBuyer = useLoginAsBuyer()
  const { itemId, itemDetailStateId } = useAppRouteParams('ItemDetailLocalCheckoutBottomSheet')

  function checkOut() {
    if (!navigation.isFocused()) return
    dispatch(item_local_tap_checkout_on_local_guide_modal.trackThunk({ itemId }))
    const args = localCheckoutOf(itemId, itemDetailStateId)
    if (isLoggedIn()) navigation.dispatch(bypassSheet(StackActions.push('CheckoutStack', args)))
    else loginAsBuyer(itemId, () => openRoute('CheckoutStack', args))
  }

  return (
    <BottomSheetScreen
      title={t('item-detail:whats-vendaro-local.title')}
      dynamicContentHeight
      footer={
        <TextButton
          kind="filledPrimary"
          title={t('item-detail:whats-vendaro-local.checkout-button')}
          onPress={checkOut}
        />
      }
    >
      <BottomSheetScrollView>
        <TaggedText
          typography="p2"
          text={t('item-detail:whats-vendaro-local.description')}
          links={{ 'learn-more-link': () => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.VENDARO_LOCAL_HELP) }}
          style={styles.centered}
        />
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

/** Opened from a chat. It closes before the checkout opens. */
export function LocalDeliveryBottomSheet() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { login } = useLogin()
  const { itemId } = useAppRouteParams('LocalDeliveryBottomSheet')
  const itemDetailStateId = use(ItemDetailContext)?.itemDetailState.id
  const isItemKnown = useAppSelector((state) => !!state.entity.itemDetails[itemId])
  const isLeaving = useRef(false)
  if (!isItemKnown) return null

  function next() {
    if (isLeaving.current) return
    isLeaving.current = true
    navigation.goBack()
    runAfterNavigation(() => login(() => openRoute('CheckoutStack', localCheckoutOf(itemId, itemDetailStateId))))
  }

  return (
    <BottomSheetScreen
      title={t('local:how-does-it-work')}
      dynamicContentHeight
      footer={<TextButton kind="filledPrimary" title={t('common:next')} onPress={next} />}
    >
      <BottomSheetScrollView style={styles.column}>
        <Text typography="p1" style={styles.centered}>
          {t('local:same-day-delivery-description')}
        </Text>
        <Text typography="p1">{t('local:all-you-need-is')}</Text>
        {(['drop-off-address', 'your-contact-info'] as const).map((need) => (
          <View key={need} style={styles.need}>
            <Icon kind="checkmark_16" color={colors.primary} />
            <Text typography="p1" style={styles.needText}>
              {t(`local:${need}`)}
            </Text>
          </View>
        ))}
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

const styles = StyleSheet.create({
  centered: { textAlign: 'center' },
  column: { alignItems: 'center', gap: spacings.xxSmall },
  need: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  needText: { flexShrink: 1 },
})
