/*
 * Draws the foot of the listing form: the main button, a divider and the lesser actions that fit
 * the mode. A new listing can be saved as a draft, whereas an existing item can be authenticated,
 * put on or taken off sale, or deleted. The sale actions go through `useSubmitListing`, which
 * stores pending edits before the form closes. One busy state locks the item's buttons while such
 * an action or a deletion runs.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useLogin } from '@/core/account/useLogin'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { isAuthenticationRequired } from '@/core/item/itemAuthentication'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useAlert } from '@/core/ui/useAlert'
import { keepsFieldFocused, spacings, TextButton, TitledDivider, useHorizontalPadding } from '@/design'
import { useBusyAction } from '@/util/useBusyAction'
import { useSaveDraft } from '../drafts/useSaveDraft'
import { useAuthenticationInProcess, useEditedItemDetail, useListingForm } from '../hooks/useListingForm'
import { sell_remove_listing } from '../listingEvents'
import { deleteListing } from '../operations/submitOperations'
import { ItemExceptionErrorDialog } from './ItemExceptionErrorDialog'
import { MainCTA } from './ListButton'
import { useCanListOrUpdate } from './useListingValidation'
import { useSubmitListing } from './useSubmitListing'

export function ListingFooter() {
  const { bottom } = useSafeAreaInsets()
  return (
    <View style={[styles.footer, useHorizontalPadding(), { paddingBottom: spacings.xSmall + bottom }]}>
      <MainCTA />
      <Separator />
      <SubCTAs />
      <ItemExceptionErrorDialog />
    </View>
  )
}

function Separator() {
  const { t } = useTranslation()
  if (useListingContext().isLiteListing) return null
  return <TitledDivider title={t('listing:footer-or')} color="mediumGray" style={styles.separator} />
}

function SubCTAs() {
  const { args } = useListingContext()
  return args.mode === 'new' ? <SaveDraftButton /> : <ItemActions itemId={args.itemId} />
}

function SaveDraftButton() {
  const { t } = useTranslation()
  const { complete } = useListingContext()
  const { login } = useLogin()
  const saveDraft = useSaveDraft()
  const isDraft = useListingForm((form) => !!form.draftItemId)

  return (
    <TextButton
      kind="outlinedPrimary"
      title={t(isDraft ? 'listing:update-draft' : 'listing:save-draft')}
      onPress={() => login(() => saveDraft(complete))}
    />
  )
}

function ItemActions({ itemId }: { itemId: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { id } = useListingContext()
  const { showToast } = useToast()
  const { toggle, saveAndLeave } = useSubmitListing()
  const { showAlert } = useAlert()
  const { isBusy, run } = useBusyAction()
  const onError = useShowDialogOnError()({ title: t('common:error') })
  const isDeactivated = useListingForm((form) => form.isDeactivated)
  const canUpdate = useCanListOrUpdate()
  // An untouched form has nothing to store, so it counts as savable even when, say, its price
  // would fail the check. `saveAndLeave` skips the update in that case.
  const canSave = useListingForm((form) => !form.userEdited) || canUpdate
  const isInReview = useAuthenticationInProcess() === 'pending-review'
  const needsAuthentication = isAuthenticationRequired(useEditedItemDetail())

  /** Nothing goes on sale at a price that the form no longer shows. */
  const putOnSale = () => saveAndLeave(true)

  // Switches the item off first and stores the edits second, so that faulty edits can't keep it on
  // sale. If the switch fails, `toggle` has shown the error and nothing more happens. If the edits
  // can't be stored, the item is off sale all the same, and a toast tells of the unsaved edits
  // while the form stays open.
  async function takeOffSale() {
    if (!(await toggle())) return
    const failureTitle = t('listing:off-sale-unsaved')
    if (!canSave) return showToast(failureTitle)
    await saveAndLeave(false, failureTitle)
  }

  function deleteItem() {
    // The event is tracked without waiting for the outcome. The promise goes back to `run`, so
    // that the busy state can follow the deletion itself.
    const deletion = dispatch(deleteListing(id), onError)
    dispatch(sell_remove_listing.trackThunk(id))
    return deletion
  }

  const confirmDeletion = () =>
    showAlert({
      message: t('listing:sell-delete-confirm'),
      actionButtons: [{ text: t('common:delete'), style: 'destructive', onPress: () => run(deleteItem) }],
    })

  // These props are spread after `disabled={isBusy}`, so a `disabled` given here wins. For a
  // deactivated item with faulty edits, an idle form yields false || (true && true), and the
  // button is off; an active item with the same edits can still be taken off sale. The
  // authentication case gives no `disabled` and keeps the plain busy check.
  const itemAction = needsAuthentication
    ? {
        title: t('common:authenticate'),
        onPress: () => navigation.navigate('ItemAuthentication', { itemId, listingId: id }),
      }
    : {
        title: t(isDeactivated ? 'common:activate' : 'common:deactivate'),
        // While the form closes, the button already offers the opposite.
        onPress: () => navigation.isFocused() && run(isDeactivated ? putOnSale : takeOffSale),
        disabled: isBusy || (isDeactivated && !canSave),
        ...keepsFieldFocused,
      }

  // During a pending review deletion is the one action left.
  return (
    <>
      {!isInReview && <TextButton kind="outlinedPrimary" disabled={isBusy} {...itemAction} />}
      <TextButton kind="outlinedPrimary" title={t('common:delete')} disabled={isBusy} onPress={confirmDeletion} />
    </>
  )
}

const styles = StyleSheet.create({
  footer: { gap: spacings.xSmall, paddingTop: spacings.standard },
  separator: { marginVertical: spacings.micro },
})
