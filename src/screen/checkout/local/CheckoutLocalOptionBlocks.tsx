import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { checkoutSlice } from '@/core/checkout/checkoutSlice'
import { useCalculateTimeSlots } from '@/core/delivery/local/timeWindowHooks'
import {
  type DayGroup,
  formatFullHours,
  isSelected,
  MIN_NUMBER_OF_TIME_SLOTS,
  PARTS_OF_DAY,
} from '@/core/delivery/local/timeWindows'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppDispatch } from '@/core/store/hooks'
import { CheckboxRow } from '@/core/ui/CheckboxRow'
import { RadioRow } from '@/core/ui/RadioRow'
import { animateNextLayout, colors, Pressable, SectionTitle, spacings, Text, useHorizontalPadding } from '@/design'
import type { api } from '@/schema/api'
import { LocalFastCheckoutDeliveryInstructions } from './LocalFastCheckoutDeliveryDetails'
import { LocalFastCheckoutExpandableContainer } from './LocalFastCheckoutExpandableContainer'
import { useLocalOption } from './localCheckoutHooks'

type Props = { areDeliverableTimeWindowsValid: boolean }

const { actions } = checkoutSlice
/** A first day with fewer windows than this shows the second day too. */
const FULL_DAY_WINDOWS = 5

/** The options of a local checkout that is not a fast one. Every change goes into the checkout at once. */
export function CheckoutLocalOptionBlocks(props: Props) {
  return (
    <View>
      <CheckoutLocalDriverDeliveryPreference />
      <CheckoutLocalTimeSlots {...props} />
      <CheckoutLocalDriverNotes />
      <CheckoutLocalSurcharge />
    </View>
  )
}

function CheckoutLocalDriverDeliveryPreference() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useCheckoutContext()
  const chosen = useLocalOption()?.canDriverLeaveItemByDoor ?? true

  function choose(canDriverLeaveItemByDoor: boolean) {
    animateNextLayout()
    dispatch(actions.updateCanDriverLeaveItemByDoor({ id, canDriverLeaveItemByDoor }))
  }

  return (
    <View>
      <SectionTitle title={t('local-delivery:can-drive-leave-item-door')} textProps={{ typography: 'h5' }} />
      <View style={styles.row}>
        {[true, false].map((answer) => (
          <View key={String(answer)} style={styles.fill}>
            <RadioRow isSelected={answer === chosen} onPress={() => choose(answer)}>
              <Text typography="p2">{t(answer ? 'common:yes' : 'common:no')}</Text>
            </RadioRow>
          </View>
        ))}
      </View>
    </View>
  )
}

function CheckoutLocalTimeSlots({ areDeliverableTimeWindowsValid }: Props) {
  const { t } = useTranslation()
  const { canDriverLeaveItemByDoor = true, deliverableTimeWindows } = useLocalOption() ?? {}
  const days = useCalculateTimeSlots(deliverableTimeWindows)
  if (canDriverLeaveItemByDoor || !days[0]) return null

  const openDays = days[0].data.flat().length < FULL_DAY_WINDOWS ? 2 : 1
  const subtitle = (
    <Text typography="p3" color={areDeliverableTimeWindowsValid ? 'darkGray' : 'negative'}>
      {t('local-delivery:timeframe-details.delivery-time-windows.subtitle', { value: MIN_NUMBER_OF_TIME_SLOTS })}
    </Text>
  )
  return (
    <View>
      <SectionTitle
        title={t('local-delivery:timeframe-details.delivery-time-windows.title')}
        textProps={{ typography: 'h5' }}
        info={subtitle}
      />
      {days.map((day, index) => (
        <DayLocalTimeSlots key={day.title} day={day} defaultExpanded={index < openDays} />
      ))}
    </View>
  )
}

function DayLocalTimeSlots({ day, defaultExpanded }: { day: DayGroup; defaultExpanded: boolean }) {
  const { t } = useTranslation()
  const padding = useHorizontalPadding()
  const [isInviting, setIsInviting] = useState(!defaultExpanded)
  return (
    <LocalFastCheckoutExpandableContainer
      titleProps={isInviting ? { title: t('local-delivery:need-more-times'), color: 'primary' } : { title: day.title }}
      expandOnInitialLoad={defaultExpanded}
      onStateChanged={() => setIsInviting(false)}
    >
      <View style={[styles.row, styles.spaced, padding]}>
        {PARTS_OF_DAY.map((part, index) => (
          <TimeGroupSlots key={part} timeGroupKey={part} windows={day.data[index] ?? []} />
        ))}
      </View>
    </LocalFastCheckoutExpandableContainer>
  )
}

type GroupProps = { timeGroupKey: (typeof PARTS_OF_DAY)[number]; windows: api.TimeWindow[] }

function TimeGroupSlots({ timeGroupKey, windows }: GroupProps) {
  const { t } = useTranslation()
  return (
    <View style={[styles.fill, styles.spaced]}>
      <Text typography="p3">{t(`local-delivery:timeframe-details.delivery-time-windows.${timeGroupKey}`)}</Text>
      {windows.length === 0 && (
        <Text typography="p3" color="mediumGray">
          {t('local-delivery:not-available')}
        </Text>
      )}
      {windows.map((window) => (
        <LocalTimeSlotPill key={window.from?.timestamp} timeWindow={window} />
      ))}
    </View>
  )
}

function LocalTimeSlotPill({ timeWindow }: { timeWindow: api.TimeWindow }) {
  const dispatch = useAppDispatch()
  const { id } = useCheckoutContext()
  const selected = isSelected(timeWindow, useLocalOption()?.selectedDeliverableTimeWindows ?? [])
  if (!timeWindow.from || !timeWindow.to) return null
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ selected }}
      style={[styles.pill, selected && styles.selectedPill]}
      onPress={() => dispatch(actions.toggleSelectedTimeWindow({ id, timeWindow }))}
    >
      <Text typography="p3" color={selected ? 'white' : 'darkGray'}>
        {formatFullHours(timeWindow)}
      </Text>
    </Pressable>
  )
}

function CheckoutLocalDriverNotes() {
  const dispatch = useAppDispatch()
  const { id } = useCheckoutContext()
  return (
    <LocalFastCheckoutDeliveryInstructions
      deliveryNotes={useLocalOption()?.driverNotes ?? ''}
      onChange={(driverNotes) => dispatch(actions.updateDriverNotes({ id, driverNotes }))}
    />
  )
}

function CheckoutLocalSurcharge() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const formatCurrency = useFormatCurrency()
  const padding = useHorizontalPadding()
  const { id } = useCheckoutContext()
  const { surcharge, acceptsSurcharge = false } = useLocalOption() ?? {}
  if (!surcharge) return null

  return (
    <View>
      <SectionTitle title={t('local-delivery:get-it-faster')} textProps={{ typography: 'h5' }} />
      <View style={padding}>
        <CheckboxRow
          isChecked={acceptsSurcharge}
          onPress={() => dispatch(actions.updateAcceptsSurcharge({ id, acceptsSurcharge: !acceptsSurcharge }))}
        >
          <Text typography="p2">{surcharge.title}</Text>
          <Text typography="p3" color="mediumGray">
            {`${surcharge.description} · ${formatCurrency(surcharge.shippingPriceIncludingSurcharge)}`}
          </Text>
        </CheckboxRow>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row' },
  spaced: { gap: spacings.tiny },
  pill: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.lightGray,
  },
  selectedPill: { borderColor: colors.primary, backgroundColor: colors.primary },
})
