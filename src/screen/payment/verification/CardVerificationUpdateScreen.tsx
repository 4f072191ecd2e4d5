/*
 * Takes the two amounts for a card's verification and sends them to be checked. The screen picks
 * the card from the loaded payment methods, Amounts keeps what is typed, and useVerify runs the
 * requests and reports their results. Dismissing the success dialog, or the error for too many
 * trials, ends the flow through CardVerificationContext. Other errors leave the form open for
 * another try.
 */
import { use, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { startCardVerification, updateCardVerification } from '@/core/api/endpoints/payment'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { AmountTextField } from '@/core/money/AmountTextField'
import type { Amount } from '@/core/money/amountText'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { CardVerificationContext } from '@/core/payment/paymentContexts'
import { usePaymentMethods } from '@/core/payment/usePaymentMethods'
import { useAppDispatch } from '@/core/store/hooks'
import { FieldPair } from '@/core/ui/FieldPair'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useToast } from '@/core/ui/toast/useToast'
import { TextButton, type TextInputHandle, useDialog } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { CardVerificationPromptScreen } from './CardVerificationPromptScreen'
import { VerificationForm } from './VerificationForm'

export function CardVerificationUpdateScreen() {
  const named = useAppRouteParams('CardVerificationUpdate')?.cardSequenceNo
  return (
    <LoadableView loadable={usePaymentMethods()}>
      {(methods) => {
        const cards = methods.filter(({ type }) => type === api.PaymentMethod.Method.CARD)
        // A named card has to match: if it is not among the saved cards, no other card takes its
        // place. Without a name, a card whose verification is in progress comes first, then the
        // first card of all.
        const card = named
          ? cards.find(({ cardSequenceNo }) => cardSequenceNo === named)
          : (cards.find(({ isVerificationInProgress }) => isVerificationInProgress) ?? cards[0])
        // With no card to verify, the prompt takes over, from which a verification can be started
        // or a card added.
        return card ? <Amounts card={card} /> : <CardVerificationPromptScreen />
      }}
    </LoadableView>
  )
}

function Amounts({ card }: { card: api.PaymentMethod }) {
  const { t } = useTranslation()
  const { isBusy, verify, sendAgain } = useVerify(card)
  // null stands for no amount. The button is disabled while either amount is null or zero, and the
  // repeated check in onPress narrows both to numbers for verify.
  const [first, setFirst] = useState<Amount>(null)
  const [second, setSecond] = useState<Amount>(null)
  const secondInput = useRef<TextInputHandle>(null)

  return (
    <VerificationForm
      title={t('payment:verification.update-title')}
      explanation={t('payment:verification.update-body')}
      card={card}
      isBusy={isBusy}
      button={
        <TextButton
          kind="filledPrimary"
          title={t('common:verify')}
          disabled={!first || !second}
          onPress={() => first && second && verify({ amount_1: first, amount_2: second })}
        />
      }
    >
      <FieldPair>
        <AmountTextField
          value={first}
          placeholder="0.00"
          label={t('payment:verification.first-amount')}
          nextInput={secondInput}
          onChangeValue={setFirst}
        />
        <AmountTextField
          ref={secondInput}
          value={second}
          placeholder="0.00"
          label={t('payment:verification.second-amount')}
          onChangeValue={setSecond}
        />
      </FieldPair>
      <TextButton kind="text" title={t('payment:verification.send-again')} onPress={sendAgain} />
    </VerificationForm>
  )
}

/**
 * Gives Amounts its two actions for one card. They share a single run, so isBusy covers whichever
 * request is under way.
 */
function useVerify({ cardSequenceNo }: api.PaymentMethod) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showDialog } = useDialog()
  const { showToast } = useToast()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  // The context may be empty, hence the optional access below; the dialogs then close without
  // ending a flow.
  const flow = use(CardVerificationContext)

  const onError: ErrorHandler = (errorResult) => {
    // After too many trials another attempt is of no use, so dismissing the error closes the flow.
    // Without an API error isOver is undefined, and the dialog gets no onDismiss.
    const isOver = errorResult.apiError?.error?.exception.includes('CardVerificationExceedTrialsException')
    showDialogOnError(isOver ? { onDismiss: flow?.complete } : undefined)(errorResult)
  }

  async function send(amounts: { amount_1: number; amount_2: number }) {
    const data = new api.UpdateCardVerificationRequest(amounts)
    // onError has already shown a failure by the time the match is tested, so there is nothing
    // left to do but return.
    if (
      !updateCardVerification.fulfilled.match(await dispatch(updateCardVerification({ cardSequenceNo, data }), onError))
    )
      return
    // The flow ends when the dialog is dismissed, not as soon as the request succeeds, so that the
    // message can be read before the stack closes.
    showDialog({
      title: t('payment:verification.done-title'),
      bodyText: t('payment:verification.done-body'),
      primaryButtonProps: { title: t('common:done') },
      onDismiss: flow?.complete,
    })
  }

  // Makes the same request as the prompt screen. As the user stays where they are, a toast is what
  // tells them that it worked.
  async function sendAgain() {
    const outcome = await dispatch(startCardVerification({ cardSequenceNo }), showDialogOnError())
    if (startCardVerification.fulfilled.match(outcome)) showToast(t('payment:verification.sent-again'))
  }

  return {
    isBusy,
    sendAgain: () => run(sendAgain),
    verify: (amounts: Parameters<typeof send>[0]) => run(() => send(amounts)),
  }
}
