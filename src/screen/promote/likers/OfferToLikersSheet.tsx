/*
 * Lets the seller choose the price of an offer to an item's likers and has the backend check it
 * before confirmation. The field starts at a preset held within the limits that were stored while
 * the promotion was loading. A price within those limits enables the button and reaches validate,
 * which stores it and opens the confirmation dialog. Another refusal than an abort marks the
 * promotion as done and leaves the sheet.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Keyboard, StyleSheet, View } from 'react-native'
import { validateOfferAgainstW9Requirements } from '@/core/api/endpoints/offer'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { ItemDetailLikerAvatars } from '@/core/item/ItemDetailLikerAvatars'
import { makeSelectItem, useItemSelector } from '@/core/item/itemSelectors'
import { CurrencyInput } from '@/core/money/CurrencyInput'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { EarningsLine } from '@/core/offer/EarningsLine'
import { useAllowsCents } from '@/core/offer/offerHooks'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useLatestDispatch } from '@/core/store/useLatestDispatch'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { ErrorText, spacings, Text, TextButton } from '@/design'
import { useBusyAction } from '@/util/useBusyAction'
import { selectPromotion, setOfferToLikersState } from '../promoteItemSlice'
import { usePromotionSheets } from '../usePromotionSheets'
import { calculatePresetOfferPrice } from './presetOfferPrice'

export function OfferToLikersSheet() {
  const { t } = useTranslation()
  const { itemId } = useAppRouteParams('OfferToLikersSheet')
  const formatCurrency = useFormatCurrency()
  const allowsCents = useAllowsCents()
  // An item that is not in the store counts as 0, which makes the preset start from the highest
  // allowed price instead.
  const listPrice = useItemSelector(makeSelectItem, itemId)?.price ?? 0
  const offer = useAppSelector((state) => selectPromotion(state, { itemId })?.offerToLikers)
  // Without stored limits both are 0. No price can then pass the check below, so the button stays
  // disabled.
  const { lowestOfferPrice: lowest = 0, highestOfferPrice: highest = 0 } = offer ?? {}
  // Computed once, on the first render; limits that arrive later do not move the field. A list
  // price of 2550 gives 22.95, rounded down to 2200 cents; with a lowest price of 2300 it is
  // raised to 2300. The highest limit is applied last, so it wins if the two should cross.
  const [price, setPrice] = useState<number | null | undefined>(() =>
    Math.min(Math.max(calculatePresetOfferPrice(listPrice, highest), lowest), highest),
  )
  const [isValidating, validate] = useValidateW9Requirements({ itemId })
  // Both limits are inclusive: between 3000 and 5400, 5400 passes and 5401 does not. Null,
  // undefined and 0 give undefined as well. Of these, undefined shows the earnings line without a
  // price, while the others show the limits as an error.
  const allowedPrice = price && price >= lowest && price <= highest ? price : undefined
  // The keyboard's submit key calls this too and knows nothing of the disabled button, so the
  // check is needed here.
  const submit = () => allowedPrice && validate(allowedPrice)

  return (
    <BottomSheetScreen
      title={t('offer:to-likers-sheet.title')}
      dynamicContentHeight
      isLoading={isValidating}
      footer={<TextButton kind="filledPrimary" title={t('common:next')} disabled={!allowedPrice} onPress={submit} />}
    >
      <BottomSheetScrollView keyboardShouldPersistTaps="handled" style={styles.content}>
        <ItemDetailLikerAvatars itemId={itemId} showEllipses />
        <Text typography="p2" color="mediumGray" style={styles.centered}>
          {t('offer:listed-at', { price: formatCurrency(listPrice) })}
        </Text>
        <View style={styles.field}>
          <CurrencyInput
            value={price}
            typography="h0"
            centered
            allowDecimals={allowsCents}
            accessibilityLabel={t('offer:your-offer')}
            onChangeValue={setPrice}
            onSubmitEditing={submit}
          />
          {price !== undefined && !allowedPrice ? (
            <ErrorText typography="p4" style={styles.centered}>
              {t('offer:to-likers-sheet.limits', { lowest: formatCurrency(lowest), highest: formatCurrency(highest) })}
            </ErrorText>
          ) : (
            <EarningsLine itemId={itemId} price={allowedPrice} />
          )}
        </View>
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

/** The backend refuses a price at which it would need the seller's tax form first. */
function useValidateW9Requirements({ itemId }: { itemId: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const dispatchLatest = useLatestDispatch()
  const navigation = useAppNavigation()
  const sheets = usePromotionSheets(itemId)
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()

  // The outcome decides between three ends: store the price and ask for confirmation, give up the
  // offer, or, after an abort, leave everything as it is.
  const validate = (price: number) =>
    run(async () => {
      Keyboard.dismiss()
      const onError = showDialogOnError({ title: t('offer:to-likers-sheet.error-dialog.title') })
      const outcome = await dispatchLatest(validateOfferAgainstW9Requirements({ itemId, price }), onError)
      if (validateOfferAgainstW9Requirements.fulfilled.match(outcome)) {
        // State and price go in together, before the dialog opens. The dialog reads the price from
        // the store and would go straight back without one.
        dispatch(setOfferToLikersState({ itemId, patch: { state: 'CONFIRMING', price } }))
        // The seller may have left during the request. The result is still recorded, but no dialog
        // opens over another screen.
        if (navigation.isFocused()) sheets.open('OfferToLikersConfirmationDialog')
      } else if (!outcome.meta.aborted) {
        // DONE also clears the completed loading tasks, so all of them have to be fulfilled again
        // before the option counts as loaded.
        dispatch(setOfferToLikersState({ itemId, state: 'DONE' }))
        if (navigation.isFocused()) navigation.goBack()
      }
    })

  // The const assertion keeps this a pair of boolean and function; otherwise both elements would
  // have the union type and could not be used after destructuring.
  return [isBusy, validate] as const
}

const styles = StyleSheet.create({
  content: { gap: spacings.tiny },
  field: { gap: spacings.tiny, marginTop: spacings.tiny },
  centered: { textAlign: 'center' },
})
