/*
 * Holds the state of the add-card form and turns it into a card that can be sent. The three texts
 * are the only input kept here; the parsed values, the kind, the address and canAdd are worked out
 * again on each render from them, the address list and the context. Once number, expiration, CVV
 * and address are all present, add dispatches the card with the type from the context. Success
 * completes the flow, and failure reloads the addresses.
 */
import { useState } from 'react'
import { useAddresses } from '@/core/address/useAddresses'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAskToDiscard } from '@/core/navigation/useAskToDiscard'
import { digitsOf, paymentMethodIconWithCardNumber, useCreditCardFormat } from '@/core/payment/cardFormat'
import { PaymentMethodAddCardContext } from '@/core/payment/paymentContexts'
import { addPaymentCard } from '@/core/payment/paymentOperations'
import { useAppDispatch } from '@/core/store/hooks'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'
import { useBusyAction } from '@/util/useBusyAction'
import { useIsMountedRef } from '@/util/useIsMountedRef'

/**
 * Counts bare digits, and is applied before formatNumber groups them.
 */
const LONGEST_NUMBER = 19
/**
 * Five characters. An autofilled "04/2031" is first shortened to "04/31" and then cut to this
 * length; cutting first would leave "04/20", a wrong year.
 */
const EXPIRATION_LENGTH = 'MM/YY'.length

const useAddCardContext = createRequiredContextHook(PaymentMethodAddCardContext, 'PaymentMethodAddCardContext')

export function useAddCardForm() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showDialogOnError = useShowDialogOnError()
  const card = useCreditCardFormat()
  const isMounted = useIsMountedRef()
  const { isBusy, run } = useBusyAction()
  const { type, addressId, complete } = useAddCardContext()
  const [texts, setTexts] = useState({ number: '', expiration: '', cvv: '' })
  // Merges into the state held at the moment of the update, so that several changes in one batch,
  // as when autofill sets more than one input, do not overwrite each other.
  const change = (changes: Partial<typeof texts>) => setTexts((held) => ({ ...held, ...changes }))
  // Text in any of the three inputs counts as something to discard; a chosen address alone does
  // not.
  useAskToDiscard(Object.values(texts).some(Boolean), isBusy)

  const addresses = useAddresses()
  // The default address stands in both when nothing was chosen and when the chosen id is no longer
  // in the list. With no default either, address is undefined and nothing can be added.
  const address =
    addresses.data?.find(({ id }) => id === addressId) ?? addresses.data?.find(({ isDefault }) => isDefault)
  const number = card.parseNumber(texts.number)
  const expiration = card.parseExpiration(texts.expiration)
  const cvv = card.parseCVV(texts.number, texts.cvv)
  const newCard =
    number && expiration && cvv && address ? { number, expiration, cvv, addressId: address.id } : undefined

  // Reduces the typed text to digits, groups them, and then cuts the result to the maximum length
  // for that number. The last cut has to follow the grouping because it is applied to the text as
  // shown.
  function changeNumber(typed: string) {
    const digits = digitsOf(typed).slice(0, LONGEST_NUMBER)
    // The first digits may fit several brands, and so have no grouping yet.
    const shown = card.formatNumber(digits) ?? digits
    change({ number: shown.slice(0, card.parseCardNumberMaxLength(shown)) })
  }

  // Autofill brings the year with its century.
  const changeExpiration = (typed: string) =>
    change({
      expiration: card.formatUserInputExpiration(typed.replace(/\/\s*20(\d\d)$/, '/$1')).slice(0, EXPIRATION_LENGTH),
    })

  const changeCvv = (typed: string) => change({ cvv: digitsOf(typed).slice(0, card.parseCVVMaxLength(texts.number)) })

  // For the type "instantPay", an error reported by the API opens a screen of its own, provided
  // that the form still has focus. Other failures, such as one without an API error, go to the
  // dialog.
  const onError: ErrorHandler = (errorResult) => {
    const isRefusedForPayouts = type === 'instantPay' && !!errorResult.apiError?.error
    if (isRefusedForPayouts && navigation.isFocused()) navigation.navigate('AddDebitCardError')
    else showDialogOnError()(errorResult)
  }

  async function add() {
    if (!newCard) return
    const outcome = await run(() => dispatch(addPaymentCard({ type, ...newCard }), onError))
    // The form may be gone by the time the request settles, and then it must neither close a stack
    // nor reload anything.
    if (!isMounted.current || !outcome) return
    if (addPaymentCard.fulfilled.match(outcome)) complete()
    // Another phone may have deleted the chosen address.
    else await addresses.reload()
  }

  return {
    texts,
    isValid: { number: !!number, expiration: !!expiration, cvv: !!cvv },
    kind: paymentMethodIconWithCardNumber(texts.number),
    cvvLength: card.parseCVVMaxLength(texts.number),
    address,
    canAdd: !!newCard,
    isBusy,
    changeNumber,
    changeExpiration,
    changeCvv,
    add,
  }
}
