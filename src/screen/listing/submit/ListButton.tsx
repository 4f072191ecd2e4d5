/*
 * Draws the button that lists a new item or updates an existing one, in two looks that share one
 * behaviour. A press submits the form at once, unless the item's price exceeds what the envelope's
 * shipping class protects. In that case a dialog comes first, from which the seller either submits
 * anyway or goes to the standard-size screen. Each drawn button holds its own warning state, so
 * the dialog belongs to the one that was pressed.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useListingContext } from '@/core/listing/listingContext'
import { HeaderButton } from '@/core/navigation/HeaderButton'
import { keepsFieldFocused, TextButton, type TextButtonProps } from '@/design'
import { useBusyAction } from '@/util/useBusyAction'
import { useEnvelopeShippingClassValidation } from '../delivery/useEnvelopeShippingClassValidation'
import { ListingEnvelopeProtectionDialog } from '../shipping/ListingEnvelopeProtectionDialog'
import { useCanListOrUpdate } from './useListingValidation'
import { useSubmitListing } from './useSubmitListing'

export const NavigationButton = () => <ListButton kind="textSubtle" button={HeaderButton} />

export const MainCTA = () => <ListButton kind="filledPrimary" button={TextButton} />

type Props = Pick<TextButtonProps, 'kind'> & { button: typeof TextButton }

function ListButton({ kind, button: Button }: Props) {
  const { t } = useTranslation()
  const { args } = useListingContext()
  const { submit } = useSubmitListing()
  const { run } = useBusyAction()
  const envelope = useEnvelopeShippingClassValidation()
  const [isWarning, setIsWarning] = useState(false)

  // Builds a handler that takes the dialog down before it goes on, so that the dialog isn't left
  // standing over the submission or the next screen. Without `then` it only closes.
  const closeWarningAnd = (then?: () => void) => () => {
    setIsWarning(false)
    then?.()
  }

  return (
    <>
      <Button
        kind={kind}
        // Leaving the description asks for the delivery anew, which would switch the button off under the mouse.
        {...keepsFieldFocused}
        title={t(args.mode === 'new' ? 'common:list' : 'common:update')}
        disabled={!useCanListOrUpdate()}
        onPress={() => (envelope.isItemPriceOverShippingClassProtection ? setIsWarning(true) : run(submit))}
      />
      {isWarning && (
        <ListingEnvelopeProtectionDialog
          envelopeShippingProtection={envelope.envelopeShippingProtection ?? 0}
          hostScreen="listing"
          onClose={closeWarningAnd()}
          onPrimaryButtonPressed={closeWarningAnd(() => run(submit))}
          onSecondaryButtonPressed={closeWarningAnd(envelope.navigateToListingStandardSizeEditScreen)}
        />
      )}
    </>
  )
}
