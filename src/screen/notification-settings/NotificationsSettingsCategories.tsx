/*
 * Lays out the notification settings as categories, topics and switches, and saves each flip as a
 * single setting. The guards are obtained at the top and handed down through the topics to the
 * rows, where a flip may be held back or followed by a permission request. Switch positions come
 * from the category data, while the store tells which settings are being saved.
 */
import { Fragment } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { updateNotificationSettings } from '@/core/account/notifications/notificationOperations'
import { SMSToS } from '@/core/account/SMSToS'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { Divider, ExpandableItem, ListDivider, SwitchListItem, spacings, Text } from '@/design'
import { api } from '@/schema/api'
import { useSwitchGuards } from './useSwitchGuards'

type Guards = ReturnType<typeof useSwitchGuards>

const { Type, Status } = api.NotificationSetting

/**
 * Finds the enum member by value and tests its name, so a new member named with the Type_PUSH_
 * prefix counts as a push setting with no change here.
 */
const isPushType = (type: api.NotificationSetting.Type) =>
  Object.entries(Type).some(([name, value]) => value === type && name.startsWith('Type_PUSH_'))

export function NotificationsSettingsCategories({ categories }: { categories: api.NotificationSettingCategory[] }) {
  // Once for all rows, or each return to the app would read the permission twenty times.
  const guards = useSwitchGuards()
  return (
    <>
      {categories.map((category) => (
        <Fragment key={category.title}>
          <Divider width="thick" />
          <ExpandableItem
            title={category.title}
            items={<CategoryTopics category={category} guards={guards} />}
            isExpandable={category.isExpandable}
            defaultExpanded={category.isExpandable}
          />
        </Fragment>
      ))}
      <Divider width="thick" />
    </>
  )
}

function CategoryTopics({ category, guards }: { category: api.NotificationSettingCategory; guards: Guards }) {
  const { t } = useTranslation()
  // Dividers stand between topics only: with three topics they follow indexes 0 and 1. Titles
  // serve as React keys, so they have to be unique within a category.
  return category.topics.map(({ title, settingDisplayRows }, index) => (
    <Fragment key={title}>
      <View role="group" aria-label={title} style={styles.topic}>
        <Text typography="p2" color="mediumGray" style={styles.inset}>
          {title}
        </Text>
        <SettingDisplayRows settingDisplayRows={settingDisplayRows} guards={guards} />
      </View>
      {index < category.topics.length - 1 && <ListDivider />}
      {category.showSMSFootnote && (
        <View style={[styles.inset, styles.footnote]}>
          <Text typography="p2" color="mediumGray">
            {t('notifications-settings:sms-footnote')}
          </Text>
          <SMSToS />
        </View>
      )}
    </Fragment>
  ))
}

type RowsProps = { settingDisplayRows: api.NotificationSettingDisplayRow[]; guards: Guards }

function SettingDisplayRows({ settingDisplayRows, guards }: RowsProps) {
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  // Keyed by setting type, so a save in progress disables the switch of that type and leaves the
  // others usable.
  const processingStatus = useAppSelector((state) => state.notifications.processingStatus)

  function change(setting: api.NotificationSetting | null, isOn: boolean) {
    // A row can come without a setting. It is then drawn as off, and flipping it does nothing.
    if (!setting?.type) return
    // Of the SMS settings, just the transaction one is held back for want of a phone number.
    // Returning before the dispatch keeps the backend from recording a choice that cannot take
    // effect yet.
    if (isOn && setting.type === Type.Type_SMS_TRANSACTION && !guards.smsRegistered) return guards.askForPhoneNumber()
    // A fresh message is built from the old fields, since the setting in the props must not be
    // changed in place. Flipping an ON row yields the same setting with Status_OFF.
    const wanted = new api.NotificationSetting({ ...setting, status: isOn ? Status.Status_ON : Status.Status_OFF })
    dispatch(updateNotificationSettings({ settings: [wanted] }), showToastOnError())
    // Runs right after the dispatch, whatever the outcome of the save, and only when turning on.
    if (isOn && isPushType(setting.type)) guards.askForPushPermission()
  }

  return settingDisplayRows.map(({ title, setting }) => (
    <SwitchListItem
      key={title}
      text={title}
      value={setting?.status === Status.Status_ON}
      disabled={Boolean(setting && processingStatus[setting.type])}
      style={styles.row}
      onValueChange={(isOn) => change(setting, isOn)}
    />
  ))
}

const styles = StyleSheet.create({
  topic: { paddingTop: spacings.xxSmall, paddingBottom: spacings.tiny },
  inset: { paddingHorizontal: spacings.xSmall },
  row: { paddingVertical: spacings.tiny },
  footnote: { gap: spacings.xSmall, paddingTop: spacings.tiny, paddingBottom: spacings.standard },
})
