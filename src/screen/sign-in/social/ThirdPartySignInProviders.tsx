import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import * as events from '@/core/account/events/signInEvents'
import type { TrackEvent } from '@/core/analytics/createTrackEvent'
import { useAppDispatch } from '@/core/store/hooks'
import { spacings } from '@/design'
import { appleAuthentication } from '@/platform/appleAuthentication'
import { useBusyAction } from '@/util/useBusyAction'
import { AppleAuthenticationScreenSource } from './appleOperations'
import { AppleAuthenticationButton, FacebookSignInButton, GoogleSignInButton } from './SocialButtons'
import { useAppleAuthenticationFlow, useFacebookSignIn, useGoogleSignIn } from './useProviderFlows'

type Props = { tapSource: 'signup' | 'login'; setIsLoading: (isLoading: boolean) => void }

export function ThirdPartySignInProviders({ tapSource, setIsLoading }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { run } = useBusyAction()
  const appleFlow = useAppleAuthenticationFlow()
  const signInWithGoogle = useGoogleSignIn()
  const signInWithFacebook = useFacebookSignIn()

  const signInWithApple = () =>
    appleFlow.continue({
      source: AppleAuthenticationScreenSource[tapSource === 'login' ? 'LOGIN' : 'SIGNUP'],
      setIsAttemptingSignIn: setIsLoading,
    })

  const starting = (tap: TrackEvent, signIn: () => Promise<void>) => () =>
    run(() => {
      if (tapSource === 'login') dispatch(tap.trackThunk())
      setIsLoading(true)
      return signIn().finally(() => setIsLoading(false))
    })

  return (
    <View style={styles.providers}>
      {appleAuthentication.isAvailable && (
        <AppleAuthenticationButton onPress={starting(events.reg_login_apple_tap, signInWithApple)} />
      )}
      <GoogleSignInButton
        title={t('sign-in:continue-with-google')}
        onPress={starting(events.reg_login_google_tap, signInWithGoogle)}
      />
      <FacebookSignInButton
        title={t('sign-in:continue-with-facebook')}
        onPress={starting(events.reg_login_facebook_tap, signInWithFacebook)}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  providers: { gap: spacings.xxSmall },
})
