import { useTranslation } from 'react-i18next'
import { redeemInvitationCode } from '@/core/account/invitationOperations'
import { refusalOf } from '@/core/api/apiError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { Text } from '@/design'
import { api } from '@/schema/api'
import { useInvitationCodeEntry } from '../hooks/useInvitationCodeEntry'
import { InvitationCodeForm } from '../InvitationCodeForm'

const { DUPLICATED_IVCERT, INVALID_IVCODE } = api.Error.Code

/** After the sign-up: the code is redeemed at once. */
export function InvitationCodeScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()

  const entry = useInvitationCodeEntry({
    async check(code) {
      const result = await dispatch(redeemInvitationCode(code))
      if (redeemInvitationCode.fulfilled.match(result)) return 'accepted'
      const error = refusalOf(result)
      const isAboutCode = error?.code === DUPLICATED_IVCERT || error?.code === INVALID_IVCODE
      return { outcome: result, isRefused: !!error, fault: isAboutCode ? error.message : undefined }
    },
    onDone: (inviteLinkEnabled) => navigation.navigate('GenderSelect', { inviteLinkEnabled }),
  })

  return (
    <InvitationCodeForm
      entry={entry}
      heading={
        <Text typography="h1" accessibilityRole="header">
          {t('sign-in:invite-code')}
        </Text>
      }
      title={t('sign-in:invite-code-input')}
      placeholder={t('sign-in:invite-code-hint')}
      buttonTitle={t('common:confirm')}
      onChangeText={entry.setText}
    />
  )
}
