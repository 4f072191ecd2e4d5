import { useEffect } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { postConsent } from '@/core/api/endpoints/userAgreement'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppDispatch } from '@/core/store/hooks'
import { useWeb } from '@/core/web/useWeb'
import { colors, LoadingStateOverlay, spacings, Text, TextButton } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

const global_exception_tos_view = createTrackEvent(TrackEventIds.GLOBAL_EXCEPTION_TOS_VIEW)
const global_exception_tos_agree_tap = createTrackEvent(TrackEventIds.GLOBAL_EXCEPTION_TOS_AGREE_TAP)

type Props = { consentPromptContent: api.UserAgreementConsentModal; onSuccess: () => void }

export function UserAgreementConsentPrompt({ consentPromptContent, onSuccess }: Props) {
  const { kinds, title, message, links, consentButtonText } = consentPromptContent
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { openURL } = useWeb()
  const { isBusy, run } = useBusyAction()

  useEffect(() => {
    dispatch(global_exception_tos_view.trackThunk())
  }, [dispatch])

  async function consent() {
    dispatch(global_exception_tos_agree_tap.trackThunk())
    const request = new api.ConsentUserAgreementRequest({ kinds })
    const outcome = await dispatch(postConsent({ request }), showDialogOnError())
    if (postConsent.fulfilled.match(outcome)) onSuccess()
  }

  return (
    <SafeAreaView edges={['bottom']} style={styles.screen}>
      <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.content}>
        <Text typography="h2" accessibilityRole="header">
          {title}
        </Text>
        <Text typography="p2">{message}</Text>
        <View style={styles.links}>
          {links.map((link) => (
            <TextButton
              key={link.url}
              kind="text"
              accessibilityRole="link"
              title={link.title}
              onPress={() => openURL(link.url)}
            />
          ))}
        </View>
      </ScrollView>
      <TextButton kind="filledPrimary" title={consentButtonText} style={styles.button} onPress={() => run(consent)} />
      {isBusy && <LoadingStateOverlay />}
    </SafeAreaView>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  content: { gap: spacings.xxSmall, paddingHorizontal: spacings.xSmall, paddingTop: spacings.tiny },
  // Takes back the buttons' padding and border, so that their titles stand on the margin.
  links: { alignItems: 'flex-start', marginStart: -spacings.xSmall - 1 },
  button: { margin: spacings.xSmall },
})
