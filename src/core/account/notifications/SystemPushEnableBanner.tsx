import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { Banner, spacings, TextButton } from '@/design'
import { PushAuthorizationStatus } from '@/platform/pushConstants'
import { dismissOptInBanner } from './notificationsSlice'
import { useUpdatePushPermissionSettings } from './useUpdatePushPermissionSettings'

export function SystemPushEnableBanner() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const isDismissed = useAppSelector((state) => state.notifications.optInBannerDismissed)
  const { pushAuthorizationStatus: status, openPushNotificationSettingsIfNeeded: allow } =
    useUpdatePushPermissionSettings()
  if (isDismissed || status === undefined || status === PushAuthorizationStatus.AUTHORIZED) return null

  const dismiss = () => dispatch(dismissOptInBanner())
  const title = t('notifications:opt-in-banner.title')

  if (status === PushAuthorizationStatus.DENIED) {
    return (
      <Banner
        title={title}
        body={t('notifications:opt-in-banner.denied.message')}
        bottom={
          <TextButton
            kind="filledPrimary"
            size="small"
            title={t('notifications:opt-in-banner.denied.cta')}
            onPress={allow}
          />
        }
        onClose={dismiss}
      />
    )
  }

  return (
    <Banner
      title={title}
      body={t('notifications:opt-in-banner.not-determined.message')}
      bottom={
        <View style={styles.buttons}>
          <View style={styles.button}>
            <TextButton kind="outlinedPrimary" size="small" title={t('common:not-now')} onPress={dismiss} />
          </View>
          <View style={styles.button}>
            <TextButton
              kind="filledPrimary"
              size="small"
              title={t('notifications:opt-in-banner.not-determined.cta')}
              onPress={allow}
            />
          </View>
        </View>
      }
    />
  )
}

const styles = StyleSheet.create({
  buttons: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: spacings.xSmall },
  button: { flexGrow: 1, minWidth: '45%' },
})
