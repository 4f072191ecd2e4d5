import { useState } from 'react'
import { Keyboard } from 'react-native'
import * as events from '@/core/account/events/signUpEvents'
import { selectInvitationCodeInEffect } from '@/core/account/invitationSlice'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { errorResultOf } from '@/core/api/errorResult'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useAlert } from '@/core/ui/useAlert'
import { useBusyAction } from '@/util/useBusyAction'

/**
 * `isRefused`: the backend answered with an error. `fault` is the code's: it stands under the field, and for a refusal
 * in an alert too. Any other failure of `outcome` is a toast, and the code can be sent again.
 */
export type Verdict = 'accepted' | { outcome: unknown; isRefused: boolean; fault?: string }

type Options = {
  check: (code: string) => Promise<Verdict>
  /** `wasSettled`: a code was in effect already, so none was typed. */
  onDone: (wasSettled: boolean) => void
}

export type InvitationCodeEntry = ReturnType<typeof useInvitationCodeEntry>

export function useInvitationCodeEntry({ check, onDone }: Options) {
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()
  const { showToast } = useToast()
  const { isBusy, run } = useBusyAction()
  const codeInEffect = useAppSelector(selectInvitationCodeInEffect)
  const [typed, setTyped] = useState('')
  const [error, setError] = useState<string>()
  const isSettled = Boolean(codeInEffect)
  useViewEvent(events.reg_signup_invite_code_view)

  function setText(text: string) {
    setTyped(text)
    setError(undefined)
  }

  async function confirm() {
    dispatch(events.reg_signup_invite_code_confirm_tap.trackThunk())
    if (isSettled) return onDone(true)

    const verdict = await check(typed)
    if (verdict === 'accepted') {
      dispatch(events.reg_signup_invite_code_validation_pass.trackThunk())
      return navigation.isFocused() && onDone(false)
    }
    if (verdict.isRefused) dispatch(events.reg_signup_invite_code_validation_err.trackThunk())
    if (!navigation.isFocused()) return
    if (!verdict.fault) return showToast(errorResultOf(verdict.outcome)?.friendlyErrorMessage)
    if (verdict.isRefused) showAlert({ message: verdict.fault })
    setError(verdict.fault)
    Keyboard.dismiss()
  }

  const canSubmit = isSettled || (typed !== '' && !error)
  return { text: codeInEffect || typed, setText, error, isSettled, canSubmit, isBusy, submit: () => run(confirm) }
}
