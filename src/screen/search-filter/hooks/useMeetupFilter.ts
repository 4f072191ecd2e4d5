/*
 * Holds the typed ZIP code with its error message and carries it from text to stored preference.
 * Saving parses the text, asks whether meetups are offered there, and then hands the place to
 * chooseZipCode. Saving and the address check share one busy action, so either of them sets the
 * flag that also disables the footer button.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { getMeetupEligibility } from '@/core/api/endpoints/meetup'
import { selectPreferredZipCode } from '@/core/delivery/preferredZipCodeSlice'
import { useZipCodeFormat } from '@/core/format/contactHooks'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useBusyAction } from '@/util/useBusyAction'
import { chooseZipCode } from '../operations/meetupFilterOperations'
import type { MeetupFilterContentMode } from '../routes'

export type MeetupFilter = ReturnType<typeof useMeetupFilter>

/** What the meetup filter shares with the sheet around it: the typed ZIP code, and whether a place is being checked. */
export function useMeetupFilter(contentMode: MeetupFilterContentMode, onAddressIneligibleDialogDismiss: () => void) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { parse } = useZipCodeFormat()
  const { isBusy, run } = useBusyAction()
  const preferredZipCode = useAppSelector(selectPreferredZipCode)
  const [zipCode, setZipCode] = useState('')
  const [zipCodeErrorMessage, setZipCodeErrorMessage] = useState<string>()

  // Returns false so that saveZipCode can show the message and report the refusal in one step.
  function refuse(message: string) {
    setZipCodeErrorMessage(message)
    return false
  }

  /** Answers whether the typed text was accepted. */
  async function saveZipCode() {
    const typed = zipCode.trim()
    const place = parse(typed)?.zipCode1
    // Blank text and the ZIP code already preferred count as accepted without a request. Text that
    // cannot be parsed gets past this line and is refused on the next.
    if (!typed || (place && place === preferredZipCode)) return true
    if (!place) return refuse(t('meetup:filter-bottom-sheet.invalid-zip-code'))

    const outcome = await dispatch(getMeetupEligibility({ zipCode: place }), (error) =>
      refuse(error.friendlyErrorMessage),
    )
    // The error handler has already shown the message by now; this just stops the save.
    if (!getMeetupEligibility.fulfilled.match(outcome)) return false
    if (!outcome.payload.isMeetupEligible) return refuse(outcome.payload.ineligibilityMsg || t('common:unknown-error'))
    await dispatch(chooseZipCode({ mode: contentMode, zipCode: place }))
    return true
  }

  return {
    contentMode,
    zipCode,
    zipCodeErrorMessage,
    preferredZipCode,
    isProcessingZipCodeChanges: isBusy,
    isFooterButtonDisabled: isBusy || zipCodeErrorMessage !== undefined,
    setZipCode(text: string) {
      // Setting the same text again keeps the message. An actual edit clears it, which also frees
      // the footer button.
      if (text !== zipCode) setZipCodeErrorMessage(undefined)
      setZipCode(text)
    },
    saveZipCode: () => run(saveZipCode),
    runCheck: run,
    onAddressIneligibleDialogDismiss,
  }
}
