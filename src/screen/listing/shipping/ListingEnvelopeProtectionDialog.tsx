import { use, useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { ListingContext } from '@/core/listing/listingContext'
import { useAppDispatch } from '@/core/store/hooks'
import { Dialog, DialogContent, Illustration, TextButton } from '@/design'
import envelopeArt from '@/design/art/envelope-protected.svg'
import * as events from '../listingEvents'

type Props = {
  envelopeShippingProtection: number
  hostScreen: 'listing' | 'select-shipping-class'
  onClose: () => void
  onPrimaryButtonPressed: () => void
  onSecondaryButtonPressed?: () => void
}

/** Visible while it is mounted. */
export function ListingEnvelopeProtectionDialog(props: Props) {
  const { envelopeShippingProtection, hostScreen, onClose, onPrimaryButtonPressed, onSecondaryButtonPressed } = props
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const id = use(ListingContext)?.id
  const value = useFormatCurrency()(envelopeShippingProtection, { displayFractionDigits: 'when-present' })
  const isInForm = hostScreen === 'listing'

  useEffect(() => {
    dispatch(events.sell_shipping_protection_modal_view.trackThunk({ id }))
  }, [dispatch, id])

  const tracked = (event: typeof events.sell_shipping_protection_close_tap, then?: () => void) => () => {
    dispatch(event.trackThunk({ id }))
    then?.()
  }
  const primaryEvent = isInForm
    ? events.sell_shipping_protection_modal_list_tap
    : events.sell_shipping_protection_got_it_tap

  return (
    <Dialog
      isVisible
      onBackdropPress={onClose}
      onBackButtonPress={onClose}
      onCloseButtonPress={tracked(events.sell_shipping_protection_close_tap, onClose)}
    >
      <DialogContent
        image={<Illustration source={envelopeArt} size={120} />}
        title={t('shipping:protection-dialog-title', { value })}
        bodyText={t('shipping:protection-dialog-desc')}
        primaryButton={
          <TextButton
            kind="filledPrimary"
            title={t(isInForm ? 'shipping:protection-dialog-list-anyway' : 'shipping:protection-dialog-got-it')}
            onPress={tracked(primaryEvent, onPrimaryButtonPressed)}
          />
        }
        secondaryButton={
          isInForm && (
            <TextButton
              kind="text"
              title={t('shipping:protection-dialog-edit-label')}
              onPress={tracked(events.sell_shipping_protection_edit_tap, onSecondaryButtonPressed)}
            />
          )
        }
      />
    </Dialog>
  )
}
