/*
 * Shows the amount, fee and destination of the active transfer and sends it after a confirmation
 * dialog. The transfer comes from the store; a direct deposit goes to the stored bank account, an
 * instant payout to the default card from a fresh load. useSendTransfer does the sending and
 * reports a status, which decides whether the footer offers confirming or a look at past
 * transfers. No destination means no confirm button.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { getInstantPayCards } from '@/core/api/endpoints/instantPay'
import { logOnError } from '@/core/api/logOnError'
import { stringMasker } from '@/core/format/labels'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { isLoading } from '@/core/store/loadable'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadFailure } from '@/core/ui/list/LoadFailure'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { spacings, TextButton, useDialog } from '@/design'
import type { api } from '@/schema/api'
import { selectBankAccount } from '../bank-account/bankAccountSlice'
import { DestinationRows } from '../DestinationRows'
import { DetailItem } from '../DetailItem'
import { payout_deposit_confirm_payout_view, payout_instant_pay_confirm_payout_view } from '../payoutEvents'
import { type ActiveTransfer, selectActiveTransfer, selectInstantPayCards } from '../transferSlice'
import { type Destination, openTransfers, useSendTransfer } from './useSendTransfer'

/**
 * Renders nothing without an active transfer, so the hooks in Summary can rely on having one.
 */
export function TransferSummaryScreen() {
  const transfer = useAppSelector(selectActiveTransfer)
  return transfer ? <Summary transfer={transfer} /> : null
}

function Summary({ transfer }: { transfer: ActiveTransfer }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const isInstant = transfer.transferType === 'instant-pay'
  // Left undefined for instant pay, so account and card are never both set and the destination is
  // unambiguous.
  const account = useAppSelector((state) => (isInstant ? undefined : selectBankAccount(state).data))
  useViewEvent(isInstant ? payout_instant_pay_confirm_payout_view : payout_deposit_confirm_payout_view)

  // The request names no card, so only a fresh answer tells where the money will go.
  const cards = useLoadable({
    select: selectInstantPayCards,
    load: getInstantPayCards,
    isEnabled: isInstant,
    onError: logOnError,
  })
  // Only 'loaded' is accepted: during a refresh the card is undefined even if older data is at
  // hand, and the confirm button disappears until the new answer arrives.
  const card = isInstant && cards.status === 'loaded' ? cards.data?.find(({ isDefault }) => isDefault) : undefined
  const { status, onPressConfirmTransfer } = useSendTransfer(transfer, { account, card })
  const askToConfirm = useConfirmDialog(transfer, account, onPressConfirmTransfer)
  // Has to stay below the hooks, as returning earlier would change how many of them run between
  // renders. The isInstant test matters because the card load is not enabled for direct deposits
  // and its status says nothing about them.
  if (isInstant && cards.status === 'failed') return <LoadFailure onRetry={cards.refresh} />

  const confirmButton = (account || card) && (
    <TextButton
      kind="filledPrimary"
      title={t('transfer-balance:transfer-summary.confirm')}
      disabled={status !== 'ready'}
      onPress={askToConfirm}
    />
  )
  const transfersButton = (
    <TextButton kind="outlinedPrimary" title={t('transfer-balance:see-transfers')} onPress={openTransfers} />
  )

  // After 'sent' the confirm button gives way to the link to past transfers, so the same transfer
  // is not sent again from here. 'unknown' is treated alike: the payout may have gone through, and
  // the user should look before repeating it.
  return (
    <FormScreen
      isBusy={status === 'sending' || (isInstant && isLoading(cards))}
      footer={status === 'sent' || status === 'unknown' ? transfersButton : confirmButton}
    >
      <TransferSummaryDetails transfer={transfer} account={account} card={card} />
      {isInstant && status === 'ready' && (
        <TextButton
          kind="text"
          size="small"
          title={t(
            card ? 'transfer-balance:transfer-summary.change-card' : 'transfer-balance:instant-pay-select-card.title',
          )}
          onPress={() => navigation.navigate('InstantPaySelectCard')}
        />
      )}
    </FormScreen>
  )
}

/**
 * Builds the dialog text for the kind of transfer and returns a function that opens it. onConfirm
 * is attached to the primary button alone, so pressing confirm on the screen sends nothing yet.
 */
function useConfirmDialog(
  { transferType, transferFee }: ActiveTransfer,
  account: api.BankAccount | null | undefined,
  onConfirm: () => void,
) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const { showDialog } = useDialog()

  // Instant pay warns about the fee, while direct deposit repeats the account holder and the
  // masked numbers so that the user can check the destination.
  const bodyText =
    transferType === 'instant-pay'
      ? t('transfer-balance:transfer-summary.instant-pay-disclaimer-dialog', {
          fee: formatCurrency(transferFee, { displayFractionDigits: 'when-present' }),
        })
      : t('transfer-balance:transfer-summary.direct-deposit-disclaimer-dialog', {
          holdersName: account?.holdersName ?? '',
          routingNumber: stringMasker(account?.routingNumber),
          accountNumber: stringMasker(account?.accountNumber),
        })

  return () =>
    showDialog({
      title: t('transfer-balance:transfer-summary.are-you-sure'),
      bodyText,
      primaryButtonProps: { title: t('common:yes'), onPress: onConfirm },
      secondaryButtonProps: { title: t('transfer-balance:transfer-summary.make-changes') },
    })
}

type DetailsProps = Destination & { transfer: ActiveTransfer }

/**
 * Whatever remains after taking out the transfer is the destination, passed on whole to
 * DestinationRows. The fee is shown as a deduction: an amount of 5000 with a fee of 50 gives the
 * rows 5000, -50 and 4950, and a fee of 0 gives the "no fee" text.
 */
function TransferSummaryDetails({ transfer: { transferAmount, transferFee }, ...destination }: DetailsProps) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  return (
    <View style={styles.rows}>
      <DetailItem title={t('balance:detail.amount')} detail={formatCurrency(transferAmount)} />
      <DetailItem
        title={t('balance:detail.fee')}
        detail={transferFee > 0 ? formatCurrency(-transferFee) : t('transfer-balance:transfer-summary.no-fee')}
      />
      <DetailItem
        title={t('transfer-balance:you-get')}
        detail={formatCurrency(transferAmount - transferFee)}
        typography="h4"
      />
      <DestinationRows {...destination} />
    </View>
  )
}

const styles = StyleSheet.create({
  // The rows bring margins of their own.
  rows: { marginHorizontal: -spacings.xSmall, marginTop: -spacings.tiny },
})
