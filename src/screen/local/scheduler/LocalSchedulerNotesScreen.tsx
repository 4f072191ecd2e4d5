import { Fragment, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { DriverNotesInput } from '@/core/delivery/local/DriverNotesInput'
import { CheckoutLocalTos } from '@/core/delivery/terms/CheckoutLocalTos'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { RadioRow } from '@/core/ui/RadioRow'
import { BottomSheet } from '@/core/ui/sheet/BottomSheet'
import { ActionChip, ListDivider, spacings, Text, TextButton, useHorizontalPadding } from '@/design'
import { useIsMountedRef } from '@/util/useIsMountedRef'
import { LocalStep } from '../LocalStep'
import { useBookPickup } from '../useBookPickup'
import { useLocalSchedulerContext } from './localSchedulerContext'
import {
  formatPickupTitle,
  isHandOverClear,
  LEAVE_OPTIONS,
  needsNotes,
  PICKUP_METHODS,
  placeNameOf,
  toPickupNotes,
} from './pickupMethods'

export function LocalSchedulerNotesScreen() {
  const { t } = useTranslation()
  const { agreement } = useLocalSchedulerContext()
  const { canConfirm, showTermsError, confirm } = useConfirmPickup()

  return (
    <LocalStep
      progress={68}
      title={t('local-scheduler:notes-title')}
      subtitle={t('local-scheduler:notes-subtitle')}
      footer={
        <TextButton
          kind="filledPrimary"
          title={t('local-scheduler:confirm')}
          disabled={!canConfirm}
          onPress={confirm}
        />
      }
    >
      <View style={[styles.blocks, useHorizontalPadding()]}>
        <PickupMethods />
        <LocalSchedulerNotes />
        {agreement.terms && <CheckoutLocalTos {...agreement.terms} showError={showTermsError} />}
      </View>
    </LocalStep>
  )
}

/** The request belongs to this press and not to the step that it opens, so nothing can send it twice. */
function useConfirmPickup() {
  const navigation = useAppNavigation()
  const isMounted = useIsMountedRef()
  const { orderId, selectedDeliveryWindow, itemSize, handOver, agreement, ...scheduler } = useLocalSchedulerContext()
  const bookPickup = useBookPickup(scheduler.close)
  const [showTermsError, setShowTermsError] = useState(false)

  async function send() {
    agreement.remember?.()
    navigation.navigate('LocalSchedulerMatch')
    const { booking, needsNewTimes } = await bookPickup(orderId, {
      pickupTimeWindow: selectedDeliveryWindow,
      pickupNotes: toPickupNotes(handOver),
      itemSize: scheduler.skipItemSizeStep ? undefined : itemSize,
    })
    if (!isMounted.current) return
    if (booking) {
      scheduler.setBooking(booking)
      return navigation.reset({ index: 0, routes: [{ name: 'LocalSchedulerConfirmation' }] })
    }
    if (needsNewTimes) scheduler.retry()
    navigation.popTo(needsNewTimes ? 'LocalSchedulerPickupTimes' : 'LocalSchedulerNotes')
  }

  return {
    canConfirm: !!selectedDeliveryWindow && isHandOverClear(handOver),
    showTermsError,
    confirm: () => (agreement.isAgreed ? scheduler.send(send) : setShowTermsError(true)),
  }
}

function PickupMethods() {
  const { t } = useTranslation()
  const { handOver, changeHandOver } = useLocalSchedulerContext()
  const [asksForPlace, setAsksForPlace] = useState(false)

  return (
    <View style={styles.methods}>
      {PICKUP_METHODS.map((pickupOption) => (
        <ActionChip
          key={pickupOption}
          chipKind="choice"
          design={{ kind: 'labelOnly', label: formatPickupTitle({ ...handOver, pickupOption }) }}
          selected={pickupOption === handOver.pickupOption}
          // "Leave" is chosen with its place: without one the button would be dead for no visible reason.
          onPress={() => (pickupOption === 'Leave' ? setAsksForPlace(true) : changeHandOver({ pickupOption }))}
        />
      ))}
      <BottomSheet
        isVisible={asksForPlace}
        title={t('local-scheduler:place-title')}
        noPadding
        onClose={() => setAsksForPlace(false)}
      >
        <ScrollView>
          {LEAVE_OPTIONS.map((place) => (
            <Fragment key={place}>
              <RadioRow
                isSelected={place === handOver.pickupOptionDetail}
                onPress={() => {
                  changeHandOver({ pickupOption: 'Leave', pickupOptionDetail: place })
                  setAsksForPlace(false)
                }}
              >
                <Text typography="p1">{placeNameOf(place)}</Text>
              </RadioRow>
              <ListDivider />
            </Fragment>
          ))}
        </ScrollView>
      </BottomSheet>
    </View>
  )
}

function LocalSchedulerNotes() {
  const { t } = useTranslation()
  const { handOver, changeHandOver } = useLocalSchedulerContext()
  const label = t('local-scheduler:additional-notes')
  return (
    <View style={styles.notes}>
      <Text typography="p1">
        {label} {!needsNotes(handOver) && <Text color="mediumGray">{t('local-scheduler:optional')}</Text>}
      </Text>
      <DriverNotesInput
        value={handOver.driverNotes}
        accessibilityLabel={label}
        placeholder={t('local-scheduler:notes-placeholder')}
        onChangeText={(driverNotes) => changeHandOver({ driverNotes })}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  blocks: { gap: spacings.standard },
  methods: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.tiny },
  notes: { gap: spacings.xxSmall },
})
