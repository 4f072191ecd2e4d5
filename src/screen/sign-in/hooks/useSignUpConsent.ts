import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { redeemInvitationCode } from '@/core/account/invitationOperations'
import { APIError } from '@/core/api/apiError'
import { getConsentModal } from '@/core/api/endpoints/userAgreement'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { updateInvitationCode } from '@/core/preferences/invitationPreferences'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { api } from '@/schema/api'
import { useSignInContext } from '../signInContext'

type Prompt = { status: 'loading' | 'failed' } | { status: 'loaded'; content: api.UserAgreementConsentModal }

export function useSignUpConsent() {
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { showToast } = useToast()
  const { complete } = useSignInContext()
  const [prompt, setPrompt] = useState<Prompt>({ status: 'loading' })
  const isCodeKept = useRef(Promise.resolve(false))

  async function load() {
    setPrompt({ status: 'loading' })
    const promptType = api.GetUserAgreementConsentModalRequest.PromptType.PromptType_NEW_USER_SIGNUP
    const request = new api.GetUserAgreementConsentModalRequest({ promptType })
    const result = await dispatch(getConsentModal({ request }), showDialogOnError())
    if (!getConsentModal.fulfilled.match(result)) return setPrompt({ status: 'failed' })
    const content = result.payload.userAgreementConsentModal
    if (content) setPrompt({ status: 'loaded', content })
    else finish()
  }

  /** A code whose redemption got no answer is kept for a last try, so that the reward isn't lost. */
  async function redeem({ isLastTry }: { isLastTry: boolean }) {
    const { payload } = await dispatch(redeemInvitationCode(undefined), ({ apiError }) =>
      showToast(apiError?.error?.message),
    )
    const isKept = !isLastTry && payload instanceof APIError && !payload.error
    if (!isKept) dispatch(updateInvitationCode(null))
    return isKept
  }

  function finish() {
    isCodeKept.current.then((isKept) => isKept && redeem({ isLastTry: true }))
    complete()
  }

  const start = useEffectEvent(() => {
    load()
    isCodeKept.current = redeem({ isLastTry: false })
  })
  useEffect(() => start(), [])

  return { prompt, retry: load, finish }
}
