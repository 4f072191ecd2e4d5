/*
 * Runs the Apple, Google and Facebook sign-ins as hooks, each handing back a handler that
 * dispatches one login thunk and then routes by its outcome. A new user goes on to a consent or
 * confirmation screen as long as this screen has focus; a known user, or a new one whose focus has
 * gone, ends in `complete` from the sign-in context. Apple and Google stop when their thunk isn't
 * fulfilled, while Facebook goes by the class of the payload, because one of its failures leads to
 * a screen too.
 */
import { useTranslation } from 'react-i18next'
import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAbortingDispatch } from '@/core/store/useAbortingDispatch'
import { useDialog } from '@/design'
import { api } from '@/schema/api'
import { useSignInContext } from '../signInContext'
import { type AppleAuthenticationScreenSource, loginWithApple } from './appleOperations'
import { FacebookConfirmationRequiredError, loginWithFacebook } from './facebookOperations'
import { loginWithGoogle } from './googleOperations'

type AppleStart = { source: AppleAuthenticationScreenSource; setIsAttemptingSignIn: (isOn: boolean) => void }

/** Shows the backend's words, but never a provider's: those are written for developers. */
function useProviderErrorHandler(): ErrorHandler {
  const { t } = useTranslation()
  const showDialogOnError = useShowDialogOnError()
  return (errorResult) =>
    showDialogOnError(errorResult.apiError ? {} : { bodyText: t('common:unknown-error') })(errorResult)
}

export function useAppleAuthenticationFlow() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAbortingDispatch()
  const { complete } = useSignInContext()
  const { showDialog } = useDialog()
  const showDialogOnError = useShowDialogOnError()

  return {
    // The flag goes down before the outcome is looked at, so none of the returns below can leave
    // the attempt marked as running.
    async continue({ source, setIsAttemptingSignIn }: AppleStart) {
      setIsAttemptingSignIn(true)
      const result = await dispatch(loginWithApple(source), showDialogOnError())
      setIsAttemptingSignIn(false)
      if (!loginWithApple.fulfilled.match(result)) return
      // Fulfilled without a payload counts as an unknown error. It must be caught here, since the
      // checks below read from the payload.
      if (!result.payload) {
        return showDialog({ bodyText: t('common:unknown-error'), primaryButtonProps: { title: t('common:ok') } })
      }
      // Whoever has turned to another page meanwhile is asked for the consent there.
      if (!result.payload.isNewUser || !navigation.isFocused()) return complete()
      if (result.payload.isNameConfirmationRequired) navigation.navigate('SignUpConfirm', { type: 'apple' })
      else navigation.navigate('SignUpTermsConsent')
    },
  }
}

export function useGoogleSignIn() {
  const navigation = useAppNavigation()
  const dispatch = useAbortingDispatch()
  const { complete } = useSignInContext()
  const onError = useProviderErrorHandler()

  return async () => {
    const result = await dispatch(loginWithGoogle(), onError)
    if (!loginWithGoogle.fulfilled.match(result)) return
    if (result.payload.isNewUser && navigation.isFocused()) navigation.navigate('SignUpTermsConsent')
    else complete()
  }
}

export function useFacebookSignIn() {
  const navigation = useAppNavigation()
  const dispatch = useAbortingDispatch()
  const { complete } = useSignInContext()
  const onError = useProviderErrorHandler()

  return async () => {
    // The confirmation error gets no dialog, because below it opens `SignUpConfirm` and travels
    // along as a param. If focus has gone by then, neither a dialog nor a screen follows.
    const { payload } = await dispatch(loginWithFacebook(), (errorResult) => {
      if (!(errorResult.action.payload instanceof FacebookConfirmationRequiredError)) onError(errorResult)
    })
    const isNewUser = payload instanceof api.RegisterFacebookResponse
    if (isNewUser && navigation.isFocused()) navigation.navigate('SignUpTermsConsent')
    else if (isNewUser || payload instanceof api.LoginFacebookResponse) complete()
    else if (payload instanceof FacebookConfirmationRequiredError && navigation.isFocused())
      navigation.navigate('SignUpConfirm', { type: 'facebook', error: payload })
  }
}
