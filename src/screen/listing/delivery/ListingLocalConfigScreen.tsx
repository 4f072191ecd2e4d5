/*
 * Lets the seller confirm the address and notification channels for local delivery of the current
 * listing. The shared layout collects the details and calls back with the address or a channel;
 * this screen writes the result into the form, tracks it and goes back.
 */
import { useTranslation } from 'react-i18next'
import { LocalConfigLayout } from '@/core/delivery/setup/LocalConfigLayout'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import {
  sell_shipping_local_page_next_tap,
  sell_shipping_local_page_push_turn_on_tap,
  sell_shipping_local_page_sms_turn_on_tap,
} from '../listingEvents'
import { applyAvailableLocalDeliveryPartners, updateShippingZipCode } from '../state/listingSlice'

/**
 * Keyed by the channel that the layout reports. A further channel needs an entry here, or the
 * lookup gives undefined and the call of trackThunk throws.
 */
const TURN_ON_EVENTS = {
  sms: sell_shipping_local_page_sms_turn_on_tap,
  push: sell_shipping_local_page_push_turn_on_tap,
}

/** The form asks for its delivery anew when this screen has gone, however it was left. */
export function ListingLocalConfigScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { id } = useListingContext()

  // The zip code is dispatched before the partners are applied, so that step already finds the new
  // address in the form. Going back comes last, once the form has been updated.
  function finish(address: api.DeliverAddress) {
    dispatch(updateShippingZipCode({ id, shippingZipCode: address.zipCode1 }))
    dispatch(applyAvailableLocalDeliveryPartners({ id }))
    dispatch(sell_shipping_local_page_next_tap.trackThunk(id))
    navigation.goBack()
  }

  return (
    <LocalConfigLayout
      submitButtonLabel={t('local-delivery:confirm_details')}
      onSubmitButtonPress={finish}
      onTurnOn={(channel) => dispatch(TURN_ON_EVENTS[channel].trackThunk({ id }))}
    />
  )
}
