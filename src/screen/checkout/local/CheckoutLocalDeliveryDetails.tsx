import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { makeIsInPersonDeliveryOptionAvailable } from '@/core/checkout/deliverySelectors'
import { useCalculateTimeSlotLabel } from '@/core/delivery/local/timeWindowHooks'
import { usePhoneNumberFormat } from '@/core/format/contactHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { makeSelectCurrentUserSelf } from '@/core/store/currentUserSelectors'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { ActionChip, spacings, Text, TextButton, useHorizontalPadding, useIsAccessibilityFontScale } from '@/design'
import type { api } from '@/schema/api'
import { useCheckoutSelector } from '../checkoutHooks'
import { FastCheckoutDeliveryDetailsEditMode } from '../routes'
import { LocalFastCheckoutExpandableContainer } from './LocalFastCheckoutExpandableContainer'
import { useLocalOption } from './localCheckoutHooks'

const { EDIT_ALL_DETAILS, EDIT_DELIVERY_INSTRUCTIONS_ONLY } = FastCheckoutDeliveryDetailsEditMode

/** The saved choices of a fast checkout. */
export function CheckoutLocalDeliveryDetails() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const phoneFormat = usePhoneNumberFormat()
  const { id: checkoutId } = useCheckoutContext()
  const phoneNumber = useMemoizedAppSelector(makeSelectCurrentUserSelf)?.phoneNumber
  const hasChoice = useCheckoutSelector(makeIsInPersonDeliveryOptionAvailable)
  const { canDriverLeaveItemByDoor = true, selectedDeliverableTimeWindows = [], driverNotes } = useLocalOption() ?? {}
  const notes = driverNotes?.trim()

  const edit = (editMode: FastCheckoutDeliveryDetailsEditMode) => () =>
    navigation.navigate('LocalFastCheckoutDeliveryDetailsEdit', { checkoutId, editMode })
  const editChoice = hasChoice ? edit(EDIT_ALL_DETAILS) : undefined

  return (
    <LocalFastCheckoutExpandableContainer
      titleProps={{ title: t('checkout:local-delivery-details.title'), typography: 'h3' }}
      expandOnInitialLoad
    >
      {phoneNumber ? (
        <LocalFastCheckoutListItemContainer title={t('local-delivery:location-details.phone-number')}>
          <Text typography="p2">{phoneFormat.format(phoneNumber)}</Text>
        </LocalFastCheckoutListItemContainer>
      ) : null}
      <LocalFastCheckoutListItemContainer title={t('local-fast-checkout:summary.choice')} onEditPress={editChoice}>
        <Text typography="p2">
          {t(canDriverLeaveItemByDoor ? 'local-fast-checkout:drop-off-text' : 'local-fast-checkout:attend-text')}
        </Text>
        {!canDriverLeaveItemByDoor && <ChosenTimes windows={selectedDeliverableTimeWindows} onPress={editChoice} />}
      </LocalFastCheckoutListItemContainer>
      <LocalFastCheckoutListItemContainer
        title={t('local-fast-checkout:summary.instructions')}
        onEditPress={edit(EDIT_DELIVERY_INSTRUCTIONS_ONLY)}
      >
        <Text typography="p2" color={notes ? 'darkGray' : 'mediumGray'}>
          {notes || t('local-fast-checkout:summary.no-instructions')}
        </Text>
      </LocalFastCheckoutListItemContainer>
    </LocalFastCheckoutExpandableContainer>
  )
}

function ChosenTimes({ windows, onPress }: { windows: api.TimeWindow[]; onPress?: () => void }) {
  const labelOf = useCalculateTimeSlotLabel()
  const labels = windows.map((window) => labelOf(window, 'with_day'))
  // A chip has one line, which would cut the hours off.
  if (useIsAccessibilityFontScale()) return <Text typography="p3">{labels.join('\n')}</Text>
  return (
    <View style={styles.chips}>
      {labels.map((label) => (
        <ActionChip key={label} chipKind="button" design={{ kind: 'labelOnly', label }} onPress={onPress} />
      ))}
    </View>
  )
}

type BlockProps = { title: string; children: ReactNode; onEditPress?: () => void }

function LocalFastCheckoutListItemContainer({ title, children, onEditPress }: BlockProps) {
  const { t } = useTranslation()
  return (
    <View style={[styles.block, useHorizontalPadding()]}>
      <View style={styles.titleRow}>
        <Text typography="h6" style={styles.title}>
          {title}
        </Text>
        {onEditPress && (
          <TextButton
            kind="text"
            size="small"
            omitPadding
            title={t('common:edit')}
            accessibilityLabel={t('local-delivery:edit-label', { subject: title })}
            onPress={onEditPress}
          />
        )}
      </View>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  block: { gap: spacings.micro, paddingBottom: spacings.xSmall },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  title: { flex: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.tiny, paddingTop: spacings.micro },
})
