/*
 * Offers to start the verification of a saved card, or to add a card when there is none. The first
 * method of type CARD goes to Prompt, which chooses the button's title and action by whether it
 * got one. A successful start leads to the update screen, along with the card's sequence number,
 * so that the same card is picked there.
 */
import { useTranslation } from 'react-i18next'
import { startCardVerification } from '@/core/api/endpoints/payment'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { usePaymentMethods } from '@/core/payment/usePaymentMethods'
import { useAppDispatch } from '@/core/store/hooks'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { TextButton } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { VerificationForm } from './VerificationForm'

export function CardVerificationPromptScreen() {
  return (
    <LoadableView loadable={usePaymentMethods()}>
      {(methods) => <Prompt card={methods.find(({ type }) => type === api.PaymentMethod.Method.CARD)} />}
    </LoadableView>
  )
}

function Prompt({ card }: { card?: api.PaymentMethod }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()

  // A failure is left to the error dialog, so only success is handled here. The focus check keeps
  // a late answer from navigating once the user has moved to another screen.
  async function start({ cardSequenceNo }: api.PaymentMethod) {
    const outcome = await dispatch(startCardVerification({ cardSequenceNo }), showDialogOnError())
    if (startCardVerification.fulfilled.match(outcome) && navigation.isFocused()) {
      navigation.navigate('CardVerificationUpdate', { cardSequenceNo })
    }
  }

  // Only the start goes through run and so shows as busy; adding a card just opens another modal.
  // Its type "default" needs no completion callback.
  const action = card
    ? { title: t('payment:verification.start'), onPress: () => run(() => start(card)) }
    : {
        title: t('payment:add-new-card'),
        onPress: () => navigation.navigate('PaymentMethodAddCard', { type: 'default' }),
      }

  return (
    <VerificationForm
      title={t('payment:verification.prompt-title')}
      explanation={t('payment:verification.prompt-body')}
      card={card}
      isBusy={isBusy}
      button={<TextButton kind="filledPrimary" {...action} />}
    />
  )
}
