import { useTranslation } from 'react-i18next'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import weakArt from '@/design/art/password-weak.svg'
import { RenewalNotice } from '../RenewalNotice'
import * as events from '../weakPasswordEvents'

export function WeakPasswordWarningScreen() {
  const { t } = useTranslation()
  const params = useAppRouteParams('WeakPasswordWarning')
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { openPath } = useHelpCenter()
  useViewEvent(events.weak_password_update_warning_weak_password_view)

  function renew() {
    dispatch(events.weak_password_update_warning_weak_password_update_now_tap.trackThunk())
    navigation.navigate('PasswordRegister', params)
  }

  function learnMore() {
    dispatch(events.weak_password_update_warning_weak_password_help_center_tap.trackThunk())
    openPath(HelpCenterUrlPaths.ARTICLE.ACCOUNT_SECURITY)
  }

  return (
    <RenewalNotice
      art={weakArt}
      headline={t('weak-password:warning-title')}
      body={t('weak-password:warning-body')}
      primaryButtonProps={{ title: t('weak-password:warning-primary-cta'), onPress: renew }}
      secondaryButtonProps={{ title: t('weak-password:warning-secondary-cta'), onPress: learnMore }}
    />
  )
}
