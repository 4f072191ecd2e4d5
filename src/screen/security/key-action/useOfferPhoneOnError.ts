import type { ErrorHandler } from '@/core/api/errorResult'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { api } from '@/schema/api'

/** The error dialog, which leads to the phone screen when a code has no number to go to. */
export function useOfferPhoneOnError(texts: { title: string; accept: string; decline: string }): ErrorHandler {
  const navigation = useAppNavigation()
  const showDialogOnError = useShowDialogOnError()

  const offer = {
    title: texts.title,
    primaryButtonProps: { title: texts.accept, onPress: () => navigation.navigate('PhoneVerification') },
    secondaryButtonProps: { title: texts.decline },
    dialogProps: { showCloseButton: false },
  }

  return (errorResult) => {
    if (!navigation.isFocused()) return
    const lacksNumber = errorResult.apiError?.error?.code === api.Error.Code.PHONE_NUMBER_NOT_VERIFIED
    showDialogOnError(lacksNumber ? offer : {})(errorResult)
  }
}
