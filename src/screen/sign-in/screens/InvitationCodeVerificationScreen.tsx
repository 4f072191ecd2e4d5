import { useTranslation } from 'react-i18next'
import { verifyInvitationCode } from '@/core/account/invitationOperations'
import { refusalOf } from '@/core/api/apiError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useInvitationCodeEntry } from '../hooks/useInvitationCodeEntry'
import { InvitationCodeForm } from '../InvitationCodeForm'

/** Before the sign-up: the code is only checked, and redeemed once the account is there. */
export function InvitationCodeVerificationScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()

  const entry = useInvitationCodeEntry({
    async check(code) {
      const result = await dispatch(verifyInvitationCode(code))
      const error = refusalOf(result)
      if (!verifyInvitationCode.fulfilled.match(result))
        return { outcome: result, isRefused: !!error, fault: error?.message }
      return result.payload.isValid
        ? 'accepted'
        : { outcome: result, isRefused: false, fault: t('sign-in:invite-code-error') }
    },
    onDone: () => navigation.navigate('EmailRegisterCombined'),
  })

  return (
    <InvitationCodeForm
      entry={entry}
      title={t('sign-in:invite-code-input-experiment')}
      buttonTitle={t(entry.isSettled ? 'common:confirm' : 'common:apply')}
      onChangeText={(text) => entry.setText(text.toUpperCase())}
    />
  )
}
