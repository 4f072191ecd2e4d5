/*
 * Turns the choice of an address into a chain of steps. The returned handler first goes through
 * the seller warning, then runs the check through the filter's runCheck, the same runner that
 * saves a typed ZIP code. The check asks for eligibility, saves the default address, and ends
 * either in onEligible or in a dialog whose dismissal is left to the filter.
 */
import { useTranslation } from 'react-i18next'
import { useHighVolumeSellerWarning } from '@/core/address/useHighVolumeSellerWarning'
import { setDefaultDeliverAddress } from '@/core/api/endpoints/address'
import { getMeetupEligibility } from '@/core/api/endpoints/meetup'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAppDispatch } from '@/core/store/hooks'
import { usePlatformSpecificDialog } from '@/core/ui/usePlatformSpecificDialog'
import type { api } from '@/schema/api'
import { chooseZipCode } from '../operations/meetupFilterOperations'
import type { MeetupFilter } from './useMeetupFilter'

/** Makes an address the default one and, where meetups are offered, the place that distances are measured from. */
export function useChooseAddress(filter: MeetupFilter, onEligible: () => void) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const { showPlatformSpecificDialog } = usePlatformSpecificDialog()
  const confirmAddressChange = useHighVolumeSellerWarning()

  async function check({ id, zipCode1: zipCode }: api.DeliverAddress) {
    const outcome = await dispatch(getMeetupEligibility({ zipCode }), showDialogOnError())
    // A failed request comes back as an outcome that does not match, and the default address then
    // stays as it was.
    if (!getMeetupEligibility.fulfilled.match(outcome)) return
    // The address becomes the default whether or not meetups are offered there; the ZIP code below
    // is written just for an eligible one.
    await dispatch(setDefaultDeliverAddress({ id }), showDialogOnError())

    if (outcome.payload.isMeetupEligible) {
      await dispatch(chooseZipCode({ mode: filter.contentMode, zipCode }))
      return onEligible()
    }
    showPlatformSpecificDialog({
      bodyText: outcome.payload.ineligibilityMsg,
      primaryButtonProps: { title: t('common:ok') },
      onDismiss: filter.onAddressIneligibleDialogDismiss,
    })
  }

  return (address: api.DeliverAddress) => confirmAddressChange(() => void filter.runCheck(() => check(address)))
}
