/*
 * Puts together the notification settings screen: delivery methods, contact details, then the
 * categories, all below one loaded layout. The layout is read from the store and fetched by the
 * loadable, while the contact rows draw on the user's own records. Pressing the phone row either
 * opens phone verification or, for a seller whose number is on record, explains in a dialog and
 * offers a page to read.
 */
import { useFocusEffect } from '@react-navigation/native'
import { type ReactNode, useCallback, useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { forSignedInUser } from '@/core/account/forSignedInUser'
import { settings_notifications_view } from '@/core/account/notifications/notificationEvents'
import { useOwnRecords } from '@/core/account/useOwnRecords'
import { useResendEmailConfirmation } from '@/core/account/useResendEmailConfirmation'
import { getHighVolumeSeller } from '@/core/api/endpoints/kyc'
import { getNotificationSettingsLayout } from '@/core/api/endpoints/notification'
import { formatPhoneNumber } from '@/core/format/contact'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { useWeb } from '@/core/web/useWeb'
import { useHighVolumeSellerLearnMoreLink } from '@/core/web/webPageHooks'
import { colors, Icon, ListDivider, ListItem, PlatformPressable, spacings, Text, useDialog } from '@/design'
import { change_mobile_number_tap } from '@/screen/security/phoneEvents'
import { NotificationsDeliveryMethods } from './NotificationsDeliveryMethods'
import { NotificationsSettingsCategories } from './NotificationsSettingsCategories'

export const NotificationsSettingsScreen = forSignedInUser(() => {
  const dispatch = useAppDispatch()
  const { bottom } = useSafeAreaInsets()
  const layout = useLoadable({
    select: (state) => state.notifications.settingsLayout,
    load: getNotificationSettingsLayout,
  })
  // Records a view each time the screen gains focus, so coming back from phone verification counts
  // again. useCallback keeps the effect from running on every render, and void keeps the dispatch
  // result from being taken for a cleanup function.
  useFocusEffect(useCallback(() => void dispatch(settings_notifications_view.trackThunk()), [dispatch]))

  return (
    <LoadableView loadable={layout}>
      {({ deliveryMethodCategory, categories }) => (
        <ScrollView contentContainerStyle={{ paddingBottom: bottom }}>
          <NotificationsDeliveryMethods rows={deliveryMethodCategory?.displayRows ?? []} />
          <ContactRows />
          <NotificationsSettingsCategories categories={categories} />
        </ScrollView>
      )}
    </LoadableView>
  )
})

function ContactRows() {
  const { t } = useTranslation()
  const { data } = useOwnRecords()
  const changeNumber = useChangeNumber()
  const { isSending, resend } = useResendEmailConfirmation()
  // Undefined data means the records have not arrived, so the row for confirming the email stays
  // away until the address is known to be unverified. This check also lets the row below read data
  // without a guard.
  const needsConfirmation = data !== undefined && !data.profile.emailVerified

  const detail = (text: string) => (
    <Text typography="p3" color="mediumGray">
      {text}
    </Text>
  )

  return (
    <>
      <ListDivider />
      <ListItemWithArrow
        text={t('notifications-settings:phone-number')}
        body={data && detail(formatPhoneNumber(data.self.phoneNumber) || t('notifications-settings:no-number'))}
        showDivider={needsConfirmation}
        onPress={changeNumber}
      />
      {needsConfirmation && (
        <ListItemWithArrow
          text={t('notifications-settings:verify-email')}
          body={detail(data.self.email)}
          disabled={isSending}
          onPress={resend}
        />
      )}
    </>
  )
}

/**
 * Loads the seller record on mount and returns the press handler for the phone row. The handler
 * does no loading of its own; it acts on the confirmation flag as of the last render.
 */
function useChangeNumber() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { showDialog } = useDialog()
  const { openURL } = useWeb()
  const sellerPage = useHighVolumeSellerLearnMoreLink()
  const isOnRecord = useAppSelector((state) => state.highVolumeSeller.isConfirmed)
  useEffect(() => void dispatch(getHighVolumeSeller()), [dispatch])

  return () => {
    // Tracked before the branch, so a tap counts whether it leads to verification or to the
    // dialog.
    dispatch(change_mobile_number_tap.trackThunk())
    // Only a confirmed record stops the change of number; with the flag false or unset, the user
    // goes straight to PhoneVerification.
    if (!isOnRecord) return navigation.navigate('PhoneVerification')
    showDialog({
      title: t('notifications-settings:number-on-record.title'),
      bodyText: t('notifications-settings:number-on-record.body'),
      primaryButtonProps: { title: t('common:learn-more'), onPress: () => openURL(sellerPage) },
      secondaryButtonProps: { title: t('common:not-now') },
    })
  }
}

type RowProps = { text: string; body?: ReactNode; showDivider?: boolean; disabled?: boolean; onPress: () => void }

/**
 * The press handler is wrapped so that the press event is not passed on as an argument to callers
 * such as resend. The divider lies outside the pressable, so it is not part of the touch area.
 */
function ListItemWithArrow({ text, body, showDivider = false, disabled = false, onPress }: RowProps) {
  return (
    <>
      <PlatformPressable disabled={disabled} onPress={() => onPress()}>
        <ListItem
          bodyContent={
            <>
              <Text typography="p2">{text}</Text>
              {body}
            </>
          }
          endContent={<Icon kind="right_24" color={colors.mediumGray} style={styles.arrow} />}
        />
      </PlatformPressable>
      {showDivider && <ListDivider />}
    </>
  )
}

/**
 * The negative end margin shifts the arrow towards the edge of the row.
 */
const styles = StyleSheet.create({
  arrow: { marginEnd: -spacings.tiny },
})
