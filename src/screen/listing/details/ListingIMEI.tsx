/*
 * Provides the IMEI input of the listing form and its regular layout. The hook gathers value,
 * handlers and error from the form, so a layout just spreads the input props and places the
 * message. Typing updates the form, and leaving the field validates what is stored there; the
 * result comes back through the form's state.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { doNothing } from '@/core/api/errorHandlers'
import { useListingContext } from '@/core/listing/listingContext'
import { MAX_IMEI_CHARS } from '@/core/listing/listingLimits'
import { useAppDispatch } from '@/core/store/hooks'
import { ErrorText, InfoListItem, ListDivider, spacings, TextInput } from '@/design'
import { useListingForm } from '../hooks/useListingForm'
import { validateImei } from '../operations/suggestionOperations'
import { updateImei } from '../state/listingSlice'

/** For the regular and the lite form. */
export function useImeiField() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  // Whether the field is shown and what is wrong with it are both held in the form, not in the
  // component.
  const { shouldShow, validationError } = useListingForm((form) => form.imei)
  // On blur validation gets just the listing's id, so it relies on the form already holding the
  // latest text. A failed call goes to doNothing, which keeps the seller undisturbed on leaving
  // the field.
  const input = {
    value: useListingForm((form) => form.sellItem.imei),
    maxLength: MAX_IMEI_CHARS,
    keyboardType: 'number-pad',
    placeholder: t('listing:imei-placeholder'),
    accessibilityLabel: t('listing:imei'),
    // Removes all whitespace, also from pasted text: "35 2099 00" is stored as "35209900".
    onChangeText: (text: string) => dispatch(updateImei({ id, imei: text.replace(/\s/g, '') })),
    onBlur: () => dispatch(validateImei(id), doNothing),
  } as const
  return { shouldShow, errorMessage: validationError?.errorMessage, input }
}

export function ListingIMEI() {
  const { t } = useTranslation()
  const { shouldShow, errorMessage, input } = useImeiField()
  // Comes after the hook, which has to run on each render whether or not the field is shown.
  if (!shouldShow) return null

  // With an error the typed number itself turns to the negative colour, in addition to the message
  // below the row.
  const body = (
    <TextInput {...input} typography="p2" color={errorMessage ? 'negative' : 'darkGray'} style={styles.input} />
  )
  return (
    <>
      <InfoListItem kind="horizontal" title={t('listing:imei')} body={body} />
      {errorMessage ? <ErrorText style={styles.error}>{errorMessage}</ErrorText> : null}
      <ListDivider />
    </>
  )
}

/**
 * The negative margin cancels the padding of the input, so the touch area grows while the row
 * keeps its height.
 */
const styles = StyleSheet.create({
  // Takes the whole height of its row for the finger.
  input: { paddingVertical: spacings.xxSmall, marginVertical: -spacings.xxSmall },
  error: { paddingHorizontal: spacings.xSmall, paddingBottom: spacings.xxSmall },
})
