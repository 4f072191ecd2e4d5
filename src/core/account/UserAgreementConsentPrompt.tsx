import { StyleSheet, View } from 'react-native'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { postConsent } from '@/core/api/endpoints/userAgreement'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppDispatch } from '@/core/store/hooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { useWeb } from '@/core/web/useWeb'
import { spacings, Text, TextButton } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { global_exception_tos_agree_tap, global_exception_tos_view } from './events/consentEvents'
import { reg_signup_end_tos_agree_tap, reg_signup_end_tos_view } from './events/signUpEvents'

type Props = { consentPromptContent: api.UserAgreementConsentModal; isSignup?: boolean; onSuccess: () => void }

export function UserAgreementConsentPrompt({ consentPromptContent, isSignup = false, onSuccess }: Props) {
  const { title, message, links, kinds, consentButtonText } = consentPromptContent
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { openURL } = useWeb()
  const { isBusy, run } = useBusyAction()
  useViewEvent(isSignup ? reg_signup_end_tos_view : global_exception_tos_view)

  async function agree() {
    dispatch((isSignup ? reg_signup_end_tos_agree_tap : global_exception_tos_agree_tap).trackThunk())
    const request = new api.ConsentUserAgreementRequest({ kinds })
    const result = await dispatch(postConsent({ request }), showDialogOnError())
    if (postConsent.fulfilled.match(result)) onSuccess()
  }

  return (
    <FormScreen
      isBusy={isBusy}
      footer={<TextButton kind="filledPrimary" title={consentButtonText} onPress={() => run(agree)} />}
    >
      <View style={styles.texts}>
        <Text typography="h2" accessibilityRole="header">
          {title}
        </Text>
        <Text typography="p2">{message}</Text>
      </View>
      {links.map((link) => (
        <TextButton
          key={link.url}
          kind="text"
          omitPadding
          accessibilityRole="link"
          title={link.title}
          style={styles.link}
          onPress={() => openURL(link.url)}
        />
      ))}
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  texts: { gap: spacings.tiny },
  link: { alignSelf: 'flex-start' },
})
