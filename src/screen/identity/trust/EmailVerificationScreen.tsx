import { useIsFocused } from '@react-navigation/native'
import { useCallback, useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { forSignedInUser } from '@/core/account/forSignedInUser'
import { useOwnRecords } from '@/core/account/useOwnRecords'
import { useResendEmailConfirmation } from '@/core/account/useResendEmailConfirmation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { LoadingStateOverlay, TextButton } from '@/design'
import mailArt from '@/design/art/spot-mail.svg'
import { useAppActiveEffect } from '@/util/useAppActiveEffect'
import { Notice } from '../Notice'

export const EmailVerificationScreen = forSignedInUser(() => {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const records = useOwnRecords()
  const { isSending, resend } = useResendEmailConfirmation()

  // The link is followed in another app.
  const { reload } = records
  useAppActiveEffect(useCallback(() => void reload(), [reload]))

  const isDone = useIsFocused() && records.data?.profile.emailVerified === true
  useEffect(() => {
    if (isDone) navigation.goBack()
  }, [isDone, navigation])

  return (
    <>
      <LoadableView loadable={records}>
        {({ self }) => (
          <Notice
            art={mailArt}
            title={t('trust-and-verification:verify-email.title')}
            body={t('trust-and-verification:verify-email.body', { email: self.email })}
            buttons={
              <>
                <TextButton
                  kind="filledPrimary"
                  title={t('account-security:send-verification-email')}
                  onPress={resend}
                />
                <TextButton
                  kind="text"
                  title={t('trust-and-verification:verify-email.change')}
                  onPress={() => navigation.navigate('EditAccount')}
                />
              </>
            }
          />
        )}
      </LoadableView>
      {isSending && <LoadingStateOverlay />}
    </>
  )
})
