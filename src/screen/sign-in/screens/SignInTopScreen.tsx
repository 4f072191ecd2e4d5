import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import * as events from '@/core/account/events/signUpEvents'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { BrazeHeaderBanner } from '@/core/content-cards/BrazeHeaderBanner'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { Paths } from '@/core/web/paths'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import { Illustration, Link, spacings, Text, TextButton, testIDs } from '@/design'
import logoArt from '@/design/art/logo.svg'
import { api } from '@/schema/api'
import { AlreadyHaveAccount } from '../AlreadyHaveAccount'
import { ThirdPartySignInProviders } from '../social/ThirdPartySignInProviders'

const ids = testIDs.signInTopScreen

export function SignInTopScreen() {
  const [isLoading, setIsLoading] = useState(false)
  useViewEvent(events.reg_signup_view)

  return (
    <FormScreen isBusy={isLoading} testID={ids.scrollView.ID} contentStyle={styles.spread}>
      <TopSection />
      <BodySection setIsLoading={setIsLoading} />
      <FooterSection />
    </FormScreen>
  )
}

function TopSection() {
  const { t } = useTranslation()
  return (
    <View style={styles.top}>
      <Illustration source={logoArt} size={72} style={styles.logo} />
      <Text typography="h0" color="primaryDark" accessibilityRole="header" accessibilityLabel={t('common:vendaro')}>
        {t('sign-in:wordmark')}
      </Text>
      <Text typography="p2" style={styles.centered}>
        {t('common:your-marketplace')}
      </Text>
    </View>
  )
}

function BodySection({ setIsLoading }: { setIsLoading: (isLoading: boolean) => void }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()

  function signUp() {
    dispatch(events.reg_signup_email_tap.trackThunk())
    dispatch(events.reg_signup_start.trackThunk({ signupType: api.TrackRequest.SignupType.SIGNUP_EMAIL }))
    navigation.navigate('EmailRegisterCombined')
  }

  function login() {
    dispatch(events.reg_signup_login_tap.trackThunk())
    navigation.navigate('Login', {})
  }

  return (
    <View style={styles.body}>
      <View style={styles.buttons}>
        <ThirdPartySignInProviders tapSource="signup" setIsLoading={setIsLoading} />
        <TextButton
          kind="filledGray"
          title={t('sign-in:continue-with-email')}
          testID={ids.signUpWithEmailSmsButton.ID}
          onPress={signUp}
        />
      </View>
      <AlreadyHaveAccount testID={ids.loginButton.ID} onLoginPress={login} />
    </View>
  )
}

function FooterSection() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { openURL } = useWeb()
  const { makeWebURL } = useVendaroURL()

  const terms = { label: t('common:tos'), path: Paths.TOS, event: events.reg_signup_tos_tap }
  const privacy = { label: t('common:privacy-policy'), path: Paths.PRIVACY_POLICY, event: events.reg_signup_pp_tap }

  function open({ path, event }: typeof terms) {
    dispatch(event.trackThunk())
    openURL(makeWebURL(path))
  }

  const link = (page: typeof terms) => (
    <Link color="none" onPress={() => open(page)}>
      {page.label}
    </Link>
  )

  return (
    <View style={styles.footer}>
      <View
        accessible
        accessibilityActions={[terms, privacy].map(({ label }) => ({ name: label, label }))}
        onAccessibilityAction={({ nativeEvent }) => open(nativeEvent.actionName === terms.label ? terms : privacy)}
      >
        <Text typography="p3" color="mediumGray" style={styles.centered}>
          {t('common:tos-privacy-policy-opening')}
          {link(terms)} {t('common:conjunction')} {link(privacy)}
        </Text>
      </View>
      <BrazeHeaderBanner surface={{ placement: 'login' }} />
    </View>
  )
}

const styles = StyleSheet.create({
  spread: { paddingBottom: spacings.xSmall },
  top: { flexGrow: 3, alignItems: 'center', justifyContent: 'center', gap: spacings.tiny },
  logo: { marginBottom: spacings.tiny },
  body: { flexGrow: 1, gap: spacings.standard },
  buttons: { gap: spacings.xxSmall },
  footer: { gap: spacings.xSmall },
  centered: { textAlign: 'center' },
})
