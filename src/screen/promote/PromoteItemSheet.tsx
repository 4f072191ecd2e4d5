/*
 * Lets a seller choose between dropping an item's price for everybody and making an offer to its
 * likers. The bindings rendered beside the sheet prepare the choices: the public one, for
 * instance, requests a price proposal and records its progress in the store. selectPromotion reads
 * that progress back, and each option is enabled, loading or unavailable accordingly. A tap is
 * tracked first and then opens the sheet for the chosen way.
 */
import { type ReactNode, useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { ItemDetailLikerAvatars } from '@/core/item/ItemDetailLikerAvatars'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import {
  colors,
  Icon,
  ListDivider,
  LoadingStateOverlay,
  PlatformPressable,
  spacings,
  Text,
  useHorizontalPadding,
} from '@/design'
import { OfferToLikersSheetBindings } from './likers/OfferToLikersSheetBindings'
import { PromoteItemToPublicSheetBindings } from './PromoteItemToPublicSheet'
import {
  promote_your_item_modal_offer_to_likers_tap,
  promote_your_item_modal_promote_tap,
  promote_your_item_modal_view,
} from './promoteEvents'
import { type OfferToLikersState, selectPromotion } from './promoteItemSlice'
import { usePromotionSheets } from './usePromotionSheets'

export function PromoteItemSheet() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { itemId } = useAppRouteParams('PromoteItemSheet')
  const sheets = usePromotionSheets(itemId)
  // May be undefined while nothing is stored for the item. Both options then get no state, which
  // Option treats as available.
  const promotion = useAppSelector((state) => selectPromotion(state, { itemId }))

  // The dependencies keep a rerender from being tracked as another view; a different item counts
  // as a new one.
  useEffect(() => {
    dispatch(promote_your_item_modal_view.trackThunk({ itemId }))
  }, [dispatch, itemId])

  function dropPrice() {
    dispatch(promote_your_item_modal_promote_tap.trackThunk({ itemId }))
    sheets.open('PromoteItemToPublicSheet')
  }

  function offerToLikers() {
    dispatch(promote_your_item_modal_offer_to_likers_tap.trackThunk({ itemId }))
    sheets.open('OfferToLikersSheet')
  }

  // The bindings live as long as this sheet. The key remounts those for the likers when the item
  // changes, so no component state carries over, while the public ones restart through their
  // effect's dependency on itemId. In the first option onPress follows the spread, so that nothing
  // in the stored state can replace it.
  return (
    <>
      <OfferToLikersSheetBindings key={itemId} itemId={itemId} />
      <PromoteItemToPublicSheetBindings itemId={itemId} />
      <BottomSheetScreen title={t('promote-item:main-sheet.title')} dynamicContentHeight>
        <BottomSheetScrollView noHorizontalPadding noBottomPadding>
          <Option
            title={t('promote-item:main-sheet.to-public-option.title')}
            description={t('promote-item:main-sheet.to-public-option.description')}
            {...promotion?.promoteToPublic}
            onPress={dropPrice}
          />
          <ListDivider />
          <Option
            title={t('promote-item:main-sheet.to-likers-option.title')}
            description={t('promote-item:main-sheet.to-likers-option.description')}
            state={promotion?.offerToLikers.state}
            error={promotion?.offerToLikers.error}
            bottom={<ItemDetailLikerAvatars itemId={itemId} showEllipses style={styles.likers} />}
            onPress={offerToLikers}
          />
        </BottomSheetScrollView>
      </BottomSheetScreen>
    </>
  )
}

type OptionProps = {
  title: string
  description: string
  /**
   * Serves both options, despite its type's name. When undefined, the option can be pressed and
   * shows no overlay.
   */
  state?: OfferToLikersState
  /**
   * Replaces the description, but only in the state ERROR.
   */
  error?: string
  bottom?: ReactNode
  onPress: () => void
}

/**
 * One row of the sheet. In the state ERROR it turns gray, loses its arrow and cannot be pressed.
 * If the error is missing or empty, the || falls through to the description, so the row is not
 * left without text.
 */
function Option({ title, description, state, error, bottom, onPress }: OptionProps) {
  const padding = useHorizontalPadding()
  const isUnavailable = state === 'ERROR'
  // The overlay belongs to this option's own View, so one option can be loading while the other is
  // ready to be pressed.
  return (
    <View>
      <PlatformPressable
        accessibilityRole="button"
        disabled={isUnavailable || state === 'LOADING'}
        style={[styles.option, padding]}
        onPress={onPress}
      >
        <View style={styles.texts}>
          <Text typography="h5" numberOfLines={1} color={isUnavailable ? 'mediumGray' : 'primary'}>
            {title}
          </Text>
          <Text typography="p3" color={isUnavailable ? 'mediumGray' : 'darkGray'}>
            {(isUnavailable && error) || description}
          </Text>
          {bottom}
        </View>
        {!isUnavailable && <Icon kind="right_24" color={colors.lightGray} style={styles.arrow} />}
      </PlatformPressable>
      {state === 'LOADING' && <LoadingStateOverlay />}
    </View>
  )
}

/**
 * The pointerEvents value in likers is meant to let a tap on the avatars reach the pressable
 * around them, so that the whole row acts as one button.
 */
const styles = StyleSheet.create({
  option: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny, paddingVertical: spacings.medium },
  texts: { flex: 1, gap: spacings.tiny },
  likers: { alignItems: 'flex-start', marginTop: spacings.micro, pointerEvents: 'none' },
  arrow: { marginEnd: -spacings.tiny },
})
