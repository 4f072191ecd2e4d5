/*
 * Lets the user enter an amount and choose between instant pay and direct deposit. Three loads
 * (sales, transfer init and instant pay fee) are combined into one terms object, and the form
 * appears once all three have data. useTransferForm holds the amount, type, fee and any problem,
 * and the amount field, the options and the footer all work from that one form object. Loading and
 * failure are drawn as overlays next to the form rather than in place of it.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getInstantPayFee } from '@/core/api/endpoints/instantPay'
import { getUserSales } from '@/core/api/endpoints/sales'
import { postTransferInit } from '@/core/api/endpoints/transfer'
import { doNothing } from '@/core/api/errorHandlers'
import { selectSalesSummary } from '@/core/balance/userSalesSlice'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { CurrencyInput } from '@/core/money/CurrencyInput'
import { isLoading } from '@/core/store/loadable'
import { FormScreen } from '@/core/ui/FormScreen'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { colors, ErrorScreenOverlay, FieldNote, LoadingStateOverlay, spacings, Text, TextButton } from '@/design'
import bankArt from '@/design/art/spot-bank.svg'
import cardArt from '@/design/art/spot-card.svg'
import { allowanceOf, DIRECT_DEPOSIT_FEE, DIRECT_DEPOSIT_FEE_THRESHOLD, smallestInstantPay } from '../transferRules'
import { selectInstantPayFee, selectTransferInit } from '../transferSlice'
import { TransferBalanceItem } from './TransferBalanceItem'
import type { TransferTerms } from './transferPlan'
import { useTransferForm } from './useTransferForm'

type Form = ReturnType<typeof useTransferForm>

export function TransferBalanceScreen() {
  const { t } = useTranslation()
  const { terms, isBusy, hasFailed, retry } = useBindings()
  // While terms exist the form stays mounted during a refresh or after a failed one, so the typed
  // amount is not lost. isCurrent turns false in the meantime, which disables Next until the
  // figures are up to date.
  return (
    <>
      {terms && <TransferForm terms={terms} isCurrent={!isBusy && !hasFailed} />}
      {isBusy && <LoadingStateOverlay />}
      {hasFailed && <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: retry }} />}
    </>
  )
}

function useBindings() {
  // Errors are silenced in all three loads because a failure already shows through hasFailed as a
  // single overlay with a retry.
  const summary = useLoadable({ select: selectSalesSummary, load: getUserSales, onError: doNothing })
  const init = useLoadable({ select: selectTransferInit, load: postTransferInit, onError: doNothing })
  const fee = useLoadable({ select: selectInstantPayFee, load: getInstantPayFee, onError: doNothing })
  const loads = [summary, init, fee]

  // The chain tests the data objects and not the balance inside, so a balance of 0 still gives
  // terms. One load in progress makes the screen busy and one failure marks it failed.
  return {
    terms: summary.data &&
      init.data &&
      fee.data && { balance: summary.data.currentSales, init: init.data, instantPay: fee.data },
    isBusy: loads.some(isLoading),
    hasFailed: loads.some(({ status }) => status === 'failed'),
    // Refreshes all three loads, also those that succeeded, so the terms are not a mix of old and
    // new answers.
    retry: () => Promise.all(loads.map((load) => load.refresh())),
  }
}

/**
 * Kept apart from the screen because useTransferForm needs complete terms, and a hook cannot be
 * called conditionally.
 */
function TransferForm({ terms, isCurrent }: { terms: TransferTerms; isCurrent: boolean }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const form = useTransferForm(terms)
  const eligibility = terms.init.instantPayEligibility
  const brief = (cents: number) => formatCurrency(cents, { displayFractionDigits: 'when-present' })
  // The limit is cut off at zero, so an allowance of -300 is shown as 0 and not as a negative sum.
  // Without eligibility data the second entry is empty, and filter(Boolean) removes it before the
  // notes are joined.
  const instantPayNotes = [
    t('transfer-balance:instant-pay.fee', {
      fee: brief(terms.instantPay.fee),
      minimum: brief(smallestInstantPay(terms.instantPay)),
    }),
    eligibility && t('transfer-balance:instant-pay.limit', { limit: brief(Math.max(0, allowanceOf(eligibility))) }),
  ]

  // Both options get their selected flag from form.type, so at most one is marked. The footer
  // receives the same form object and therefore follows a change of option at once.
  return (
    <FormScreen footer={<Footer form={form} isCurrent={isCurrent} />}>
      <AmountField form={form} balance={terms.balance} />
      <View role="radiogroup" style={styles.kinds}>
        <TransferBalanceItem
          icon={cardArt}
          title={t('balance:instant-pay')}
          description={t('transfer-balance:instant-pay.description')}
          footnote={instantPayNotes.filter(Boolean).join(' ')}
          selected={form.type === 'instant-pay'}
          onPress={() => form.setType('instant-pay')}
        />
        <TransferBalanceItem
          icon={bankArt}
          title={t('balance:direct-deposit')}
          description={t('transfer-balance:direct-deposit.description')}
          footnote={t('transfer-balance:direct-deposit.fee', {
            fee: brief(DIRECT_DEPOSIT_FEE),
            threshold: brief(DIRECT_DEPOSIT_FEE_THRESHOLD),
          })}
          selected={form.type === 'direct-deposit'}
          onPress={() => form.setType('direct-deposit')}
        />
      </View>
    </FormScreen>
  )
}

/**
 * The name of the problem is part of the translation key, so every problem the form can report
 * needs a text under transfer-balance:problem. The limit is passed to each of them, and without a
 * problem the neutral hint takes the same place.
 */
function AmountField({ form: { value, problem, changeValue }, balance }: { form: Form; balance: number }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  return (
    <View style={styles.amount}>
      <Text typography="p2" color="mediumGray" style={styles.centered}>
        {t('transfer-balance:available', { balance: formatCurrency(balance) })}
      </Text>
      <CurrencyInput
        centered
        typography="h0"
        value={value}
        accessibilityLabel={t('balance:detail.amount')}
        style={[styles.input, problem && styles.wrong]}
        onChangeValue={changeValue}
      />
      <FieldNote
        isError={!!problem}
        text={
          problem
            ? t(`transfer-balance:problem.${problem.name}`, { limit: formatCurrency(problem.limit) })
            : t('transfer-balance:amount-hint')
        }
        style={styles.centered}
      />
    </View>
  )
}

/**
 * Shows what the user will receive, above the Next button. With an amount of 5000 and a fee of 50
 * the sum is 4950 and the label names the fee; with no fee the plain label is used.
 */
function Footer({ form, isCurrent }: { form: Form; isCurrent: boolean }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const { amount, fee, canRequest } = form
  // The sum needs a requestable amount and a form that is not barred. isBarred does not disable
  // Next, so a press in that state still reaches onTransferRequest. The check for undefined keeps
  // the subtraction from running without an amount.
  return (
    <>
      {canRequest && !form.isBarred && amount !== undefined && (
        <View style={styles.sum}>
          <Text typography="p2" style={styles.sumLabel}>
            {fee > 0
              ? t('transfer-balance:you-get-after-fee', { fee: formatCurrency(fee) })
              : t('transfer-balance:you-get')}
          </Text>
          <Text typography="h4">{formatCurrency(amount - fee)}</Text>
        </View>
      )}
      <TextButton
        kind="filledPrimary"
        title={t('common:next')}
        disabled={!canRequest || !isCurrent}
        onPress={form.onTransferRequest}
      />
    </>
  )
}

/**
 * wrong must stay after input in the style array of the field, since the later border colour
 * replaces the earlier one.
 */
const styles = StyleSheet.create({
  amount: { alignItems: 'center', gap: spacings.tiny, paddingVertical: spacings.tiny },
  centered: { textAlign: 'center' },
  input: {
    minWidth: 200,
    maxWidth: '100%',
    paddingBottom: spacings.micro,
    borderBottomWidth: 1,
    borderColor: colors.lightGray,
  },
  wrong: { borderColor: colors.negative },
  kinds: { gap: spacings.standard },
  sum: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny, paddingVertical: spacings.micro },
  sumLabel: { flex: 1 },
})
