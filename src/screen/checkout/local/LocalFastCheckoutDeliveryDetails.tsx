import { Fragment } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getItemIdForSoleItemCheckout } from '@/core/checkout/checkoutArgs'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { makeIsInPersonDeliveryOptionAvailable } from '@/core/checkout/deliverySelectors'
import {
  buy_shipping_local_give_to_me_tap,
  buy_shipping_local_leave_item_outside_tap,
  checkout_page_delivery_give_to_me_tap,
  checkout_page_delivery_leave_item_outside_tap,
} from '@/core/checkout/events/checkoutEvents'
import { toggleTimeWindow } from '@/core/checkout/localOption'
import { DriverNotesInput } from '@/core/delivery/local/DriverNotesInput'
import { useCalculateTimeSlotLabel, useCalculateTimeSlots } from '@/core/delivery/local/timeWindowHooks'
import { type DayGroup, isSelected } from '@/core/delivery/local/timeWindows'
import { useAppDispatch } from '@/core/store/hooks'
import { RadioRow } from '@/core/ui/RadioRow'
import {
  ActionChip,
  Divider,
  ListDivider,
  SectionTitle,
  spacings,
  TaggedText,
  Text,
  useHorizontalPadding,
} from '@/design'
import type { api } from '@/schema/api'
import { useCheckoutSelector } from '../checkoutHooks'
import { FastCheckoutDeliveryDetailsEditMode } from '../routes'
import { LocalFastCheckoutExpandableContainer } from './LocalFastCheckoutExpandableContainer'
import type { useBuyerPreferences } from './localCheckoutHooks'

type Props = {
  /** Where the form stands, for analytics. */
  anchor: keyof typeof EVENTS
  editMode: FastCheckoutDeliveryDetailsEditMode
  form: ReturnType<typeof useBuyerPreferences>
  showErrors?: boolean
}

const EVENTS = {
  'buy-config': { dropOff: buy_shipping_local_leave_item_outside_tap, inPerson: buy_shipping_local_give_to_me_tap },
  checkout: { dropOff: checkout_page_delivery_leave_item_outside_tap, inPerson: checkout_page_delivery_give_to_me_tap },
}

/** Edits its owner's working copy; saving is the owner's matter. */
export function LocalFastCheckoutDeliveryDetails({ anchor, editMode, form, showErrors = false }: Props) {
  const dispatch = useAppDispatch()
  const itemId = getItemIdForSoleItemCheckout(useCheckoutContext().args) ?? ''
  const { canDriverLeaveItemByDoor, selectedTimeWindows, deliveryNotes } = form.preferences
  const days = useCalculateTimeSlots(form.offeredWindows)

  function choose(isDropOff: boolean) {
    dispatch(EVENTS[anchor][isDropOff ? 'dropOff' : 'inPerson'].trackThunk({ itemId, isLocalCheckout: true }))
    form.change({ canDriverLeaveItemByDoor: isDropOff })
  }

  return (
    <View>
      {editMode === FastCheckoutDeliveryDetailsEditMode.EDIT_ALL_DETAILS && (
        <>
          <LocalFastCheckoutDeliveryOptions isDropOff={canDriverLeaveItemByDoor} onChoose={choose} />
          {!canDriverLeaveItemByDoor && (
            <InPersonDeliveryTimeWindowComponent
              groupedTimeWindows={days}
              selectedTimeWindows={selectedTimeWindows}
              showError={showErrors && !form.hasEnoughWindows}
              onToggle={(window) => form.change({ selectedTimeWindows: toggleTimeWindow(selectedTimeWindows, window) })}
            />
          )}
          <Divider width="thick" />
        </>
      )}
      <LocalFastCheckoutDeliveryInstructions
        deliveryNotes={deliveryNotes}
        onChange={(text) => form.change({ deliveryNotes: text })}
      />
    </View>
  )
}

type OptionsProps = { isDropOff: boolean; onChoose: (isDropOff: boolean) => void }

function LocalFastCheckoutDeliveryOptions({ isDropOff, onChoose }: OptionsProps) {
  const { t } = useTranslation()
  const offersInPerson = useCheckoutSelector(makeIsInPersonDeliveryOptionAvailable)
  const title = t('local-fast-checkout:whats-best-for-delivery')
  return (
    <View role="radiogroup" aria-label={title}>
      <SectionTitle title={title} textProps={{ typography: 'h5' }} />
      <RadioRow isSelected={isDropOff} onPress={() => onChoose(true)}>
        <Text typography="p2">{t('local-fast-checkout:drop-off-text')}</Text>
      </RadioRow>
      {offersInPerson && (
        <>
          <ListDivider />
          <RadioRow isSelected={!isDropOff} onPress={() => onChoose(false)}>
            <Text typography="p2">{t('local-fast-checkout:attend-text')}</Text>
          </RadioRow>
        </>
      )}
    </View>
  )
}

type Selection = { selectedTimeWindows: api.TimeWindow[]; onToggle: (window: api.TimeWindow) => void }

type InPersonProps = Selection & { groupedTimeWindows: DayGroup[]; showError: boolean }

function InPersonDeliveryTimeWindowComponent({ groupedTimeWindows, showError, ...selection }: InPersonProps) {
  const { t } = useTranslation()
  const info = (
    <Text typography="p3" color={showError ? 'negative' : 'mediumGray'}>
      {t(showError ? 'local-fast-checkout:too-few-times' : 'local-fast-checkout:we-will-let-you-know')}
    </Text>
  )
  return (
    <View>
      <Divider width="thick" />
      <SectionTitle
        title={t('local-fast-checkout:pick-all-the-time-slots')}
        textProps={{ typography: 'h5' }}
        info={info}
      />
      {groupedTimeWindows.map((day, index) => (
        <Fragment key={day.title}>
          {index > 0 && <ListDivider />}
          <LocalFastCheckoutTimeWindowPicker day={day} expandOnInitialLoad={index === 0} {...selection} />
        </Fragment>
      ))}
    </View>
  )
}

type PickerProps = Selection & { day: DayGroup; expandOnInitialLoad: boolean }

function LocalFastCheckoutTimeWindowPicker({ day, expandOnInitialLoad, selectedTimeWindows, onToggle }: PickerProps) {
  const { t } = useTranslation()
  const labelOf = useCalculateTimeSlotLabel()
  const padding = useHorizontalPadding()
  const windows = day.data.flat()
  // A closed day must not hide that it holds chosen times.
  const count = windows.filter((window) => isSelected(window, selectedTimeWindows)).length
  const title = count > 0 ? t('local-fast-checkout:day-with-choices', { day: day.title, count }) : day.title

  return (
    <LocalFastCheckoutExpandableContainer titleProps={{ title }} expandOnInitialLoad={expandOnInitialLoad}>
      <View style={[styles.chips, padding]}>
        {windows.map((window) => (
          <ActionChip
            key={window.from?.timestamp}
            chipKind="choice"
            design={{ kind: 'labelOnly', label: labelOf(window) }}
            accessibilityLabel={labelOf(window, 'with_day')}
            selected={isSelected(window, selectedTimeWindows)}
            onPress={() => onToggle(window)}
          />
        ))}
      </View>
    </LocalFastCheckoutExpandableContainer>
  )
}

type InstructionsProps = { deliveryNotes: string; onChange: (text: string) => void }

export function LocalFastCheckoutDeliveryInstructions({ deliveryNotes, onChange }: InstructionsProps) {
  const { t } = useTranslation()
  return (
    <View style={[styles.instructions, useHorizontalPadding()]}>
      <TaggedText
        typography="h5"
        accessibilityRole="header"
        text={t('local-fast-checkout:delivery-instructions')}
        looks={{ 'grey-text': { typography: 'p3', color: 'mediumGray' } }}
      />
      <DriverNotesInput
        value={deliveryNotes}
        accessibilityLabel={t('local-fast-checkout:summary.instructions')}
        placeholder={t('local-fast-checkout:delivery-instructions-hint')}
        onChangeText={onChange}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.tiny, paddingBottom: spacings.xSmall },
  instructions: { gap: spacings.xxSmall, paddingTop: spacings.standard },
})
