/*
 * Fetches a proposal for a lower item price, shows it to the seller and carries it out on
 * confirmation. The bindings component makes the request and records LOADING, LOADED or ERROR in
 * the store; the sheet only reads the proposal through a selector. It therefore relies on the
 * bindings being mounted for the same item, as PromoteItemSheet does. usePriceDrop joins the
 * stored values with local state for a confirmation under way, and a successful one closes the
 * sheets before a toast reports the new price.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getItemPriceDrop } from '@/core/api/endpoints/item'
import { doNothing } from '@/core/api/errorHandlers'
import { toFriendlyErrorMessage } from '@/core/api/errorResult'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useItemSelector } from '@/core/item/itemSelectors'
import { useItemData } from '@/core/item/useItemData'
import { FormerPrice } from '@/core/money/PriceText'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { useToast } from '@/core/ui/toast/useToast'
import { colors, ErrorText, Icon, spacings, Text, TextButton, withOpacity } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { promote_confirm_button_tap } from './promoteEvents'
import { makeSelectItemPriceDrop, setPromoteToPublicState } from './promoteItemSlice'
import { dropItemPrice, selectCanDropPrice } from './promoteOperations'
import { usePromotionSheets } from './usePromotionSheets'

/** Loads the backend's proposal while the seller is still choosing a way to promote. */
export function PromoteItemToPublicSheetBindings({ itemId }: { itemId: string }) {
  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      // Set before the request goes out, so that the option in PromoteItemSheet is disabled while
      // there is no proposal yet.
      dispatchWAC(setPromoteToPublicState({ itemId, state: 'LOADING' }))
      // With doNothing as the handler, a failure is not reported at this point. It goes into the
      // store instead, and the option shows it in place of its description.
      dispatchWAC(getItemPriceDrop({ itemId }), doNothing).then((outcome) => {
        if (getItemPriceDrop.fulfilled.match(outcome)) {
          dispatchWAC(setPromoteToPublicState({ itemId, state: 'LOADED' }))
        } else if (!outcome.meta.aborted) {
          // Reached only by real failures. An aborted request, for example one for an item that is
          // no longer shown, has nothing to tell the seller and leaves the stored state alone.
          dispatchWAC(
            setPromoteToPublicState({ itemId, state: 'ERROR', error: toFriendlyErrorMessage(outcome.payload) }),
          )
        }
      })
    },
    [itemId],
  )
  // There is nothing to draw; the component exists so that its effect follows the lifetime of the
  // sheet that renders it.
  return null
}

export function PromoteItemToPublicSheet() {
  const { t } = useTranslation()
  const { itemId } = useAppRouteParams('PromoteItemToPublicSheet')
  const formatCurrency = useFormatCurrency()
  const { proposal, oldPrice, canConfirm, isSending, failure, confirm } = usePriceDrop(itemId)
  const isDroppable = proposal?.status === api.ItemPriceDropStatus.DROPPABLE
  // With a droppable proposal the only possible problem is a failed confirmation, and the
  // proposal's message is shown as a note under the prices. Otherwise that message is itself the
  // explanation. The || also covers an empty message and a missing proposal, both of which give
  // the general text.
  const problem = isDroppable ? failure : proposal?.message || t('promote-item:to-public-sheet.unavailable')

  return (
    <BottomSheetScreen
      title={t('promote-item:main-sheet.to-public-option.title')}
      dynamicContentHeight
      isLoading={isSending}
      footer={<TextButton kind="filledPrimary" title={t('common:confirm')} disabled={!canConfirm} onPress={confirm} />}
    >
      <BottomSheetScrollView style={styles.content}>
        {isDroppable && (
          <View style={styles.proposal}>
            <Text typography="p2" style={styles.centered}>
              {t('promote-item:to-public-sheet.prompt')}
            </Text>
            <View style={styles.prices}>
              <Text typography="h1">{formatCurrency(proposal.droppedPrice)}</Text>
              {oldPrice !== undefined && <FormerPrice typography="p2">{formatCurrency(oldPrice)}</FormerPrice>}
            </View>
            {proposal.message !== '' && (
              <Text typography="p4" color="mediumGray" style={styles.centered}>
                {`* ${proposal.message}`}
              </Text>
            )}
          </View>
        )}
        {problem !== undefined && (
          <View style={styles.problem}>
            <Icon kind="warning_outline" color={colors.negative} />
            <ErrorText color="darkGray" style={styles.problemText}>
              {problem}
            </ErrorText>
          </View>
        )}
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

/**
 * Supplies the sheet with the prices to show and the action that confirms them. The prices come
 * from the store until a confirmation starts, and from a snapshot after that.
 */
function usePriceDrop(itemId: string) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const formatCurrency = useFormatCurrency()
  const { showToast } = useToast()
  const sheets = usePromotionSheets(itemId)
  const { isBusy, run } = useBusyAction()
  // The live values: the proposal, and the item's price from before the drop.
  const held = { proposal: useItemSelector(makeSelectItemPriceDrop, itemId), oldPrice: useItemData(itemId).item?.price }
  const canConfirm = useAppSelector((state) => selectCanDropPrice(state, itemId))
  // The sheet slides out with the prices that were confirmed, which the store no longer has.
  const [confirmed, setConfirmed] = useState<typeof held>()
  // The text of the last failed confirmation, cleared when the next one starts.
  const [failure, setFailure] = useState<string>()

  const confirm = () =>
    run(async () => {
      // held is the object this render captured, so the snapshot has the very prices the seller
      // was looking at when pressing the button.
      setConfirmed(held)
      setFailure(undefined)
      dispatch(promote_confirm_button_tap.trackThunk({ itemId }))
      // The handler puts the failure into the sheet itself, next to the button for another try.
      const outcome = await dispatch(dropItemPrice(itemId), (error) => setFailure(error.friendlyErrorMessage))
      // After a failure the live values return, so that a changed proposal can show. After success
      // the snapshot stays, as the sheet is still on its way out.
      if (!dropItemPrice.fulfilled.match(outcome)) return setConfirmed(undefined)
      // Taken from the result of the operation and not from the snapshot, so the toast names the
      // price that came back.
      const price = formatCurrency(outcome.payload.droppedPrice)
      sheets.closeAll()
      // Waits for the sheets to close before showing the toast.
      runAfterNavigation(() => showToast(t('promote-item:to-public-sheet.done', { price })))
    })

  // The snapshot replaces both prices together, so they always belong to the same moment. If 20
  // drops to 15, the sheet goes on showing 15 beside the former 20, even once the item's own price
  // has become 15.
  return { ...(confirmed ?? held), canConfirm, isSending: isBusy, failure, confirm }
}

/**
 * The prices may wrap, which moves the former price to a second line when the amounts are long.
 * problemText may shrink, so a long message breaks into lines beside the icon instead of
 * overflowing the row.
 */
const styles = StyleSheet.create({
  content: { gap: spacings.xSmall },
  proposal: { gap: spacings.tiny, paddingVertical: spacings.xSmall },
  prices: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'center',
    gap: spacings.tiny,
  },
  centered: { textAlign: 'center' },
  problem: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacings.tiny,
    padding: spacings.xSmall,
    borderRadius: 4,
    backgroundColor: withOpacity(colors.negative, 0.06),
  },
  problemText: { flexShrink: 1 },
})
