import type { ErrorHandler } from '@/core/api/errorResult'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAbortingDispatch } from '@/core/store/useAbortingDispatch'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { loginWithEmail, type SecondFactor } from '../operations/loginOperations'
import type { SecondFactorParams } from '../routes'
import { useSignInContext } from '../signInContext'

const { Code } = api.Error

export const AT_LOGIN = { mfaAction: api.TrackRequest.MfaActionType.MFA_ACTION_TYPE_LOGIN }

type Attempt = {
  factor: SecondFactor
  onStart: () => void
  onCodeSent?: () => void
  onSignedIn?: () => void
  onError: ErrorHandler
}

/** Repeats the login with a consent or a code. */
export function useSecondFactorLogin({ email, password }: SecondFactorParams) {
  const navigation = useAppNavigation()
  const dispatch = useAbortingDispatch()
  const { complete } = useSignInContext()
  const { isBusy, run } = useBusyAction()

  const attempt = ({ factor, onStart, onCodeSent, onSignedIn, onError }: Attempt) =>
    run(async () => {
      onStart()
      const result = await dispatch(loginWithEmail({ email, password, ...factor }), (errorResult) => {
        if (!navigation.isFocused()) return
        const { code, loginFailure } = errorResult.apiError?.error ?? {}
        const passwordResetToken = loginFailure?.passwordResetToken
        // The backend sends a new code each time it asks for one.
        if (code === Code.MFA_REQUIRED && onCodeSent) return onCodeSent()
        if (code === Code.PASSWORD_UPDATE_REQUIRED && passwordResetToken) {
          return navigation.navigate('WeakPasswordWarning', { email, passwordResetToken })
        }
        onError(errorResult)
      })
      if (!loginWithEmail.fulfilled.match(result)) return
      onSignedIn?.()
      complete()
    })

  return { isBusy, attempt }
}
