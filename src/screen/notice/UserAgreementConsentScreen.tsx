import { useFocusEffect } from '@react-navigation/native'
import { BackHandler, Platform } from 'react-native'
import { UserAgreementConsentPrompt } from '@/core/account/UserAgreementConsentPrompt'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { useUserAgreementConsentContext } from './noticeContexts'

export function UserAgreementConsentScreen() {
  const { consentPromptContent } = useUserAgreementConsentContext().args
  useFocusEffect(consumeBackButton)

  if (!consentPromptContent) return null
  return <UserAgreementConsentPrompt consentPromptContent={consentPromptContent} onSuccess={resetToRootScreen} />
}

function consumeBackButton() {
  if (Platform.OS !== 'android') return undefined
  const listener = BackHandler.addEventListener('hardwareBackPress', () => true)
  return () => listener.remove()
}
