import { useNavigationState } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useLogin } from '@/core/account/useLogin'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { RadioRow } from '@/core/ui/RadioRow'
import {
  AttributedString,
  colors,
  Illustration,
  InfoListItem,
  ListDivider,
  LoadingState,
  PlatformPressable,
  spacings,
  Text,
  TextButton,
  withOpacity,
} from '@/design'
import errorArt from '@/design/art/error.svg'
import { api } from '@/schema/api'
import { useListingForm } from '../hooks/useListingForm'
import { sell_shipping_default_option_send, sell_shipping_payer_tap } from '../listingEvents'
import { fetchShippingState, retryShippingState } from '../operations/deliveryOperations'
import { ListingDeliveries } from './ListingDeliveries'
import { useOpenAddresses } from './useOpenAddresses'

const Operation = api.ListingUserOperationType

const PAYER_LABELS = new Map([
  [api.ShippingPayer.Id.BUYER as number, 'listing:shipping-payer-buyer'],
  [api.ShippingPayer.Id.SELLER, 'listing:shipping-payer-seller'],
] as const)

/** Draws the backend's delivery state, and sends every choice there: nothing is worked out on the phone. */
export function ListingDeliveryOptions() {
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const availability = useListingForm((form) => form.deliveryFieldAvailability)
  const method = useListingForm((form) =>
    form.deliveryFieldState?.deliveryMethods?.deliveryMethodOptions.find(({ isSelected }) => isSelected),
  )

  useCompleteLocalConfig()
  useEffect(() => {
    if (method) dispatch(sell_shipping_default_option_send.trackThunk({ id }))
  }, [dispatch, id, method])

  if (availability === 'error') return <ListingDeliveryError />
  return (
    <View>
      <ListingDelivery />
      <ListDivider />
      <ListingDeliveryMethod />
      <ListDivider />
      <ListingDeliveries />
      <ListingSelectShippingPayer />
      {availability === 'loading' && <ListingDeliveryLoading />}
    </View>
  )
}

/** Follows the set-up screen itself, whoever opened it: a declined introduction must not switch local delivery on. */
function useCompleteLocalConfig() {
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const isOpen = useNavigationState(({ routes }) => routes.some(({ name }) => name === 'ListingLocalConfig'))
  const wasOpen = useRef(isOpen)

  useEffect(() => {
    const operation = Operation.LISTING_USER_OPERATION_COMPLETE_LOCAL_CONFIG
    if (wasOpen.current && !isOpen) dispatch(fetchShippingState({ id, operation }))
    wasOpen.current = isOpen
  }, [dispatch, id, isOpen])
}

function ListingDeliveryError() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  return (
    <View style={styles.error}>
      <Illustration source={errorArt} size={80} />
      <Text typography="p2" color="mediumGray" style={styles.errorText}>
        {t('listing:delivery-details-error-message')}
      </Text>
      <TextButton
        kind="text"
        title={t('listing:delivery-details-error-hint')}
        onPress={() => dispatch(retryShippingState(id))}
      />
    </View>
  )
}

const ListingDeliveryLoading = () => (
  <View style={styles.veil}>
    <LoadingState />
  </View>
)

function ListingDelivery() {
  const { t } = useTranslation()
  const { login } = useLogin()
  const openAddresses = useOpenAddresses()
  const shipsFrom = useListingForm((form) => form.deliveryFieldState?.shipsFrom)

  return (
    <PlatformPressable disabled={!shipsFrom} onPress={() => login(openAddresses)}>
      <InfoListItem
        kind="horizontal"
        title={shipsFrom?.title ?? ''}
        body={
          <Text typography="p2" color={shipsFrom?.zipCode ? 'darkGray' : 'mediumGray'}>
            {shipsFrom && (shipsFrom.zipCode || t('listing:delivery.add-address'))}
          </Text>
        }
        end="arrow"
      />
    </PlatformPressable>
  )
}

function ListingDeliveryMethod() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { id } = useListingContext()
  const methods = useListingForm((form) => form.deliveryFieldState?.deliveryMethods)
  const chosen = methods?.deliveryMethodOptions.find(({ isSelected }) => isSelected)
  return (
    <PlatformPressable
      disabled={!methods}
      onPress={() => navigation.navigate('ListingEditDeliveryMethodBottomSheet', { listingId: id })}
    >
      <InfoListItem
        kind="horizontal"
        title={t('listing:delivery.method')}
        body={
          methods?.displayText ? (
            <AttributedString value={methods.displayText} typography="p2" />
          ) : (
            <Text typography="p2">{chosen?.title}</Text>
          )
        }
        end="arrow"
      />
    </PlatformPressable>
  )
}

function ListingSelectShippingPayer() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const field = useListingForm((form) => form.deliveryFieldState?.shippingPayer)
  if (field && !field.isVisible) return null

  function choose(shippingPayer: api.ShippingPayer) {
    dispatch(sell_shipping_payer_tap.trackThunk({ id, shippingPayer }))
    dispatch(
      fetchShippingState({ id, operation: Operation.LISTING_USER_OPERATION_SELECT_SHIPPING_PAYER, shippingPayer }),
    )
  }

  return (
    <View role="radiogroup" aria-label={t('listing:shipping-payer-title')}>
      <Text typography="h6" style={styles.payerTitle}>
        {t('listing:shipping-payer-title')}
      </Text>
      {field?.options.map(({ shipingPayer: payer, isSelected }) => {
        const label = payer && PAYER_LABELS.get(payer.id)
        if (!payer || !label) return null
        return (
          <RadioRow key={payer.id} isSelected={isSelected} onPress={() => choose(payer)}>
            <Text typography="p2">{t(label)}</Text>
          </RadioRow>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  veil: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: withOpacity(colors.white, 0.7),
  },
  error: { alignItems: 'center', gap: spacings.tiny, padding: spacings.xSmall },
  errorText: { textAlign: 'center' },
  payerTitle: { paddingTop: spacings.xSmall, paddingHorizontal: spacings.xSmall },
})
