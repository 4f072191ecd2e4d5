/*
 * Shows a switch for each notification delivery method the backend lists and sends every permitted
 * flip back to it. The shown position comes from the method's status in the props, not from local
 * state, so a switch moves for good only when new rows arrive. Turning on texts or pushes also
 * goes through the guards.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { updateNotificationDeliveryMethod } from '@/core/account/notifications/notificationOperations'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppDispatch } from '@/core/store/hooks'
import { SectionTitle, SwitchListItem, spacings } from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useSwitchGuards } from './useSwitchGuards'

const { Type, Status } = api.NotificationDeliveryMethod

export function NotificationsDeliveryMethods({ rows }: { rows: api.NotificationDeliveryMethodDisplayRow[] }) {
  const { t } = useTranslation()
  return (
    <View testID="notificationsDeliveryMethods" style={styles.section}>
      <SectionTitle title={t('notifications-settings:delivery-methods')} />
      {rows.map(
        ({ title, deliveryMethod }) =>
          deliveryMethod && <MethodRow key={deliveryMethod.type} title={title} method={deliveryMethod} />,
      )}
    </View>
  )
}

function MethodRow({ title, method: { type, status } }: { title: string; method: api.NotificationDeliveryMethod }) {
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  const { isBusy, run } = useBusyAction()
  const { smsRegistered, askForPhoneNumber, askForPushPermission } = useSwitchGuards()

  // The two guards differ in order. Without a registered phone number, turning on SMS stops here
  // and sends nothing. Turning on push sends the request first and then asks for the permission,
  // without waiting for the answer. Turning a method off skips both.
  function change(value: boolean) {
    if (value && type === Type.Type_SMS && !smsRegistered) return askForPhoneNumber()
    run(() => dispatch(updateNotificationDeliveryMethod({ deliveryMethod: type, value }), showToastOnError()))
    if (value && type === Type.Type_PUSH) askForPushPermission()
  }

  return (
    <SwitchListItem
      text={title}
      value={status === Status.Status_ON}
      disabled={isBusy}
      style={styles.row}
      onValueChange={change}
    />
  )
}

const styles = StyleSheet.create({
  row: { paddingVertical: spacings.tiny },
  section: { paddingBottom: spacings.tiny },
})
