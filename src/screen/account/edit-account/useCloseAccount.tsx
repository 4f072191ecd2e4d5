/*
 * Decides what happens when the user wants to close the account: a remaining balance leads to an
 * offer to transfer it, a permitted deletion to the DeleteAccount screen, and a refusal to a toast
 * with its reason. The facts come from the store, filled by requests on focus and, where needed,
 * again on the press.
 */
import { useTranslation } from 'react-i18next'
import { getAccountDeletability } from '@/core/api/endpoints/me'
import { getUserSales } from '@/core/api/endpoints/sales'
import { doNothing } from '@/core/api/errorHandlers'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { openRoute } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { useFocusEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { useToast } from '@/core/ui/toast/useToast'
import { Illustration, useDialog, ZERO_STATE_TOP_SIZE } from '@/design'
import balanceArt from '@/design/art/remaining-balance.svg'
import { useBusyAction } from '@/util/useBusyAction'

export function useCloseAccount() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { showDialog } = useDialog()
  const { showToast } = useToast()
  const showDialogOnError = useShowDialogOnError()
  const formatCurrency = useFormatCurrency()
  const { isBusy, run } = useBusyAction()

  // Fetches both facts early so that a press can often be answered without waiting. Failures stay
  // silent here; closeAccount reports a failed deletability request when it has to ask again.
  useFocusEffectWithAutoCleanup(({ dispatchWAC }) => {
    dispatchWAC(getAccountDeletability(), doNothing)
    dispatchWAC(getUserSales(), doNothing)
  })

  // Reads the store at the moment of the call, not values captured by a render, so closeAccount
  // sees what its own requests have just stored. A missing sales summary counts as a balance of 0.
  function known() {
    const { account, userSales } = store.getState()
    return { balance: userSales.userSalesSummary.data?.currentSales ?? 0, deletability: account.accountDeletability }
  }

  // Leaves the edit screen first and opens the transfer route from runAfterNavigation, so the two
  // navigation steps do not overlap.
  function openTransfer() {
    navigation.goBack()
    runAfterNavigation(() => openRoute('TransferBalance'))
  }

  const offerTransfer = (balance: number) =>
    showDialog({
      image: <Illustration source={balanceArt} size={ZERO_STATE_TOP_SIZE} />,
      title: t('edit-account:remaining-balance-title', {
        balance: formatCurrency(balance, { displayFractionDigits: 'always' }),
      }),
      bodyText: t('edit-account:remaining-balance'),
      primaryButtonProps: { title: t('edit-account:transfer-balance'), onPress: openTransfer },
    })

  async function closeAccount() {
    // A held refusal is asked again too: the last order may have ended since.
    if (known().balance <= 0 && !known().deletability?.deletable) {
      const [answer] = await Promise.all([
        dispatch(getAccountDeletability(), showDialogOnError()),
        dispatch(getUserSales()),
      ])
      // The user may have left the screen during the wait; without the focus check a dialog, toast
      // or navigation would turn up somewhere else.
      if (!getAccountDeletability.fulfilled.match(answer) || !navigation.isFocused()) return
    }
    // The balance is tested first, so it outranks a permission: 12 left and deletable still offers
    // the transfer, 0 left and deletable opens DeleteAccount, and 0 left with a refusal shows the
    // reason.
    const { balance, deletability } = known()
    if (balance > 0) offerTransfer(balance)
    else if (deletability?.deletable) navigation.navigate('DeleteAccount')
    else if (deletability) showToast(deletability.reason)
  }

  return { isBusy, closeAccount: () => run(closeAccount) }
}
