import { useTranslation } from 'react-i18next'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import updatedArt from '@/design/art/password-updated.svg'
import { RenewalNotice } from '../RenewalNotice'
import * as events from '../weakPasswordEvents'

export function PasswordUpdatedScreen() {
  const { t } = useTranslation()
  const { email } = useAppRouteParams('PasswordUpdated')
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  useViewEvent(events.weak_password_update_updated_password_view)

  function login() {
    dispatch(events.weak_password_update_updated_password_login_tap.trackThunk())
    navigation.navigate('Login', { email })
  }

  return (
    <RenewalNotice
      art={updatedArt}
      headline={t('weak-password:updated-title')}
      body={t('weak-password:updated-body')}
      primaryButtonProps={{ title: t('weak-password:updated-cta'), onPress: login }}
    />
  )
}
