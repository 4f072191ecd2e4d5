/*
 * Collects a carrier and tracking number, has the backend check them, and then asks the seller to
 * confirm the shipment. `checked` drives the two steps: while it is undefined the form shows, and
 * once a pair is accepted `ConfirmShipmentDialogContent` takes its place in the same dialog.
 * Confirming posts the accepted pair and marks the order as shipped. A refusal keeps the form open
 * with the message under the field.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { checkShippingTracking, postShippingTracking } from '@/core/api/endpoints/shipping'
import { CarrierIcon } from '@/core/delivery/CarrierIcon'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import {
  Dialog,
  DialogContent,
  Divider,
  PlatformPressable,
  Radio,
  spacings,
  Text,
  TextButton,
  TextField,
} from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useOrder } from '../useOrder'
import { useOrderStatusCriticalAction } from '../useOrderStatusCriticalAction'
import { ConfirmShipmentDialogContent, markShipped } from './ConfirmShipmentDialog'
import type { OrderDialogProps } from './useClosingDialog'

const { SHIPPO_USPS, UPS, FEDEX } = api.ShippingCarrierID

/**
 * `id` is the value selected, sent as `carrierName` and used in the translation key, so a new
 * entry needs a matching translation. `as const` keeps the ids as literals, from which `Carrier`
 * gets its union type.
 */
const CARRIERS = [
  { id: 'usps', shippingCarrierID: SHIPPO_USPS },
  { id: 'ups', shippingCarrierID: UPS },
  { id: 'fedex', shippingCarrierID: FEDEX },
  { id: 'dhl_express', shippingCarrierID: 'dhl_express' },
  { id: 'other', shippingCarrierID: undefined },
] as const

type Carrier = (typeof CARRIERS)[number]

export function TEVITrackingDialog({ visible, onCloseButtonPress }: OrderDialogProps) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const { orderId } = useOrder()
  const runCriticalAction = useOrderStatusCriticalAction()
  const { isBusy, run } = useBusyAction()
  // A carrier is selected from the start, so the typed number is all that the form can lack.
  const [carrierName, setCarrierName] = useState<Carrier['id']>('usps')
  const [typed, setTyped] = useState('')
  const [refusal, setRefusal] = useState<string>()
  /** What the backend has accepted, and the seller is asked to confirm. */
  const [checked, setChecked] = useState<{ carrierName: string; trackingNumber: string }>()

  // Both the button and the keyboard's submit key lead here. Spaces are removed before checking,
  // so "12 34 56" is sent as "123456".
  async function check() {
    // Carriers print their numbers in groups.
    const details = { carrierName, trackingNumber: typed.replace(/\s/g, '') }
    // The disabled button does not cover the keyboard's submit key, so an empty or blank number is
    // stopped here.
    if (!details.trackingNumber) return
    // An earlier message is cleared first, so it does not stay on screen while the new check runs.
    setRefusal(undefined)
    const outcome = await dispatch(checkShippingTracking(details), ({ friendlyErrorMessage }) =>
      setRefusal(friendlyErrorMessage),
    )
    // `details` was fixed before the request, so the pair to be confirmed is the one the backend
    // accepted, even if the field was edited while waiting.
    if (checkShippingTracking.fulfilled.match(outcome)) setChecked(details)
  }

  // Takes over from the default action of the confirmation content, which is why `markShipped` is
  // listed here after the tracking number. It is reachable only while `checked` is set, so the
  // spread supplies both the carrier and the number.
  const confirmShipment = () =>
    runCriticalAction({
      thunkAction: [
        postShippingTracking(new api.PostShippingTrackingRequest({ orderId, ...checked })),
        markShipped(orderId),
      ],
      onSuccess: () => showToast(t('order-status:tevi-tracking.confirmation')),
    })

  // A refusal belongs to the pair that was checked. Changing the carrier makes it out of date,
  // just as editing the number does in `type`.
  function choose(id: Carrier['id']) {
    setCarrierName(id)
    setRefusal(undefined)
  }

  function type(text: string) {
    setTyped(text)
    setRefusal(undefined)
  }

  const form = () => (
    <View accessibilityRole="radiogroup" style={styles.form}>
      {CARRIERS.map((carrier) => (
        <ShippingCarrier
          key={carrier.id}
          carrier={carrier}
          selected={carrier.id === carrierName}
          setSelectedCarrierValue={choose}
        />
      ))}
      <TextField
        kind="text"
        label={t('order-status:tevi-tracking.number')}
        value={typed}
        autoCapitalize="characters"
        autoCorrect={false}
        helperText={refusal ? { pattern: 'error', text: refusal } : undefined}
        style={styles.field}
        onChangeText={type}
        onSubmitEditing={() => run(check)}
      />
    </View>
  )

  // `checked` is reset after the modal has hidden, so the form does not flash up while the
  // confirmation closes. Reopening returns to the form, with the carrier and typed number kept for
  // as long as this component stays mounted.
  return (
    <Dialog isVisible={visible} onCloseButtonPress={onCloseButtonPress} onModalHide={() => setChecked(undefined)}>
      {checked ? (
        <ConfirmShipmentDialogContent confirmShipment={confirmShipment} onCloseButtonPress={onCloseButtonPress} />
      ) : (
        <DialogContent
          title={t('order-status:tevi-tracking.title')}
          bodyText={form}
          primaryButton={
            <TextButton
              kind="filledPrimary"
              title={t('common:next')}
              disabled={isBusy || !typed.trim()}
              onPress={() => run(check)}
            />
          }
        />
      )}
    </Dialog>
  )
}

type CarrierProps = { carrier: Carrier; selected: boolean; setSelectedCarrierValue: (id: Carrier['id']) => void }

/**
 * One selectable row. It holds no state: it reports its carrier's id and is told through
 * `selected` whether it is the current one. The radio role and `aria-checked` sit on the
 * pressable, so the whole row is announced as one option.
 */
function ShippingCarrier({ carrier, selected, setSelectedCarrierValue }: CarrierProps) {
  const { t } = useTranslation()
  return (
    <>
      <PlatformPressable
        accessibilityRole="radio"
        aria-checked={selected}
        style={styles.carrier}
        onPress={() => setSelectedCarrierValue(carrier.id)}
      >
        <Radio selected={selected} />
        <Text typography="p2" style={styles.name}>
          {t(`order-status:tevi-tracking.carriers.${carrier.id}`)}
        </Text>
        <CarrierIcon class={carrier} />
      </PlatformPressable>
      <Divider />
    </>
  )
}

/**
 * `flex: 1` on the name takes the free width, which pushes the carrier icon to the end of the row.
 */
const styles = StyleSheet.create({
  form: { alignSelf: 'stretch' },
  carrier: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall, minHeight: 56 },
  name: { flex: 1 },
  field: { marginTop: spacings.standard },
})
