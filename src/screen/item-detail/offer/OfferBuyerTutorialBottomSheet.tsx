/*
 * Explains to a buyer how offers work, then leads on to the offer itself. The sheet is a route of
 * its own and does not draw the offer modal: its button goes back and then names the modal in the
 * store entry of the item page, where `ItemDetailOfferModal` picks it up. That the tutorial was
 * seen is recorded by the sheet's `onDismiss`, not by the button's handler.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { OfferModals } from '@/core/offer/offerDialogs'
import { offer_make_education_modal_view } from '@/core/offer/offerEvents'
import { markOfferTutorialSeen } from '@/core/offer/offerPreferences'
import { useAppDispatch } from '@/core/store/hooks'
import { useFocusEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { colors, Icon, Illustration, spacings, Text, TextButton } from '@/design'
import tutorialArt from '@/design/art/offer-tutorial.svg'
import { setActiveModal } from '../itemDetailSlice'

/**
 * The icon also serves as the React key of its step, so no two steps may share one.
 */
const STEPS = [
  { icon: 'edit_24', text: 'offer:tutorial.name-the-price' },
  { icon: 'balance_24', text: 'offer:tutorial.confirm-your-payment' },
  { icon: 'profile_24', text: 'offer:tutorial.the-seller-has' },
] as const

export function OfferBuyerTutorialBottomSheet() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  // This id must be that of the item page which opened the sheet, since with an id that has no
  // entry `setActiveModal` does nothing.
  const { itemDetailStateId: id } = useAppRouteParams('OfferBuyerTutorialBottomSheet')

  useFocusEffectWithAutoCleanup(({ dispatchWAC }) => {
    dispatchWAC(offer_make_education_modal_view.trackThunk())
  }, [])

  function goOn() {
    navigation.goBack()
    // The modal waits until the navigation is over, so that it does not open while this sheet is
    // still leaving. A preset price stored earlier is kept, as opening a modal does not clear it.
    runAfterNavigation(() => dispatch(setActiveModal({ id, activeModalName: OfferModals.OFFER_MODAL_NORMAL })))
  }

  return (
    <BottomSheetScreen
      title={t('offer:tutorial.how-do-offers-work')}
      dynamicContentHeight
      footer={<TextButton kind="filledPrimary" title={t('common:got-it')} onPress={goOn} />}
      onDismiss={() => dispatch(markOfferTutorialSeen())}
    >
      <BottomSheetScrollView>
        <Illustration source={tutorialArt} style={styles.art} />
        <View style={styles.steps}>
          {STEPS.map(({ icon, text }) => (
            <View key={icon} style={styles.step}>
              <Icon kind={icon} color={colors.mediumGray} />
              <Text typography="p2" style={styles.text}>
                {t(text)}
              </Text>
            </View>
          ))}
        </View>
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

/**
 * The ratio gives the art its height: 177 at a width of 341, and about 218 at the limit of 420.
 */
const styles = StyleSheet.create({
  art: { width: '100%', maxWidth: 420, aspectRatio: 341 / 177, alignSelf: 'center' },
  steps: { gap: spacings.small, marginTop: spacings.standard },
  step: { flexDirection: 'row', gap: spacings.xSmall },
  text: { flex: 1 },
})
