/*
 * Lays out one past transfer as a scrolling column of label and value rows, followed by an
 * optional message and the caller's children. The record's method decides which nested details
 * supply the dates and the destination, and its status decides the colour and whether a payout is
 * given. Wording for status and method comes from transferStatus, so lists and details can share
 * it.
 */
import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { DateFormat, useDateTimeFormat } from '@/core/format/dateTimeHooks'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { spacings, Text, useHorizontalPadding } from '@/design'
import { api } from '@/schema/api'
import { DestinationRows } from '../DestinationRows'
import { DetailItem } from '../DetailItem'
import { methodNameOf, statusMessageOf, TRANSFER_CANCEL_KINDS } from './transferStatus'

type Props = { history: api.TransferHistory; children?: ReactNode }

export function TransferDetails({ history, children }: Props) {
  const { t } = useTranslation()
  const { bottom } = useSafeAreaInsets()
  const formatCurrency = useFormatCurrency()
  const { formatDate } = useDateTimeFormat()
  const { status, method, displayMessage } = history
  const isDeposit = method === api.TransferMethod.TransferMethod_DIRECT_DEPOSIT
  // Stays undefined for other methods, which leaves both deposit dates and the bank account below
  // without a value even if the record carries such details.
  const deposit = isDeposit ? history.directDepositDetails : undefined
  const isCancelled = TRANSFER_CANCEL_KINDS.has(status)

  // Zero counts as "nothing to show" here: a fee of 0 gives undefined rather than a formatted
  // zero, while 250 is formatted.
  const money = (amount: number) => (amount ? formatCurrency(amount) : undefined)
  // Timestamps arrive in seconds and are multiplied for formatDate, so 1700000000 is passed on as
  // 1700000000000. A missing or zero timestamp gives undefined, which keeps an unset date from
  // appearing as 1 January 1970.
  const day = (seconds = 0, layout: DateFormat = DateFormat.DATE) =>
    seconds ? formatDate(seconds * 1000, layout) : undefined

  return (
    <ScrollView contentContainerStyle={{ paddingBottom: bottom }}>
      <DetailItem
        title={t('balance:detail.status')}
        detail={statusMessageOf(status)}
        color={isCancelled ? 'negative' : undefined}
      />
      <DetailItem title={t('balance:detail.method')} detail={methodNameOf(method)} />
      <DetailItem title={t('balance:detail.amount')} detail={money(history.requestedAmount)} />
      <DetailItem title={t('balance:detail.fee')} detail={money(history.fee)} />
      <DetailItem title={t('balance:detail.payout')} detail={isCancelled ? undefined : money(history.payoutAmount)} />
      <DetailItem title={t('balance:detail.requested')} detail={day(history.created, DateFormat.DATETIME)} />
      <DetailItem title={t('balance:detail.transferred')} detail={day(deposit?.transferDate)} />
      <DetailItem title={t('balance:detail.received')} detail={day(deposit?.receivedDate)} />
      <DestinationRows account={deposit?.bankAccount} card={isDeposit ? undefined : history.instantPayDetails?.card} />
      <View style={[styles.below, useHorizontalPadding()]}>
        {displayMessage !== '' && (
          <Text typography="p3" color="mediumGray">
            {displayMessage}
          </Text>
        )}
        {children}
      </View>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  below: { gap: spacings.xSmall, paddingVertical: spacings.xSmall },
})
