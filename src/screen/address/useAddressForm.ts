import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useHighVolumeSellerWarning } from '@/core/address/useHighVolumeSellerWarning'
import { useZipLookup } from '@/core/address/useZipLookup'
import { getDeliverAddresses, setDefaultDeliverAddress, verifyAddress } from '@/core/api/endpoints/address'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useAssistZipInput, useMaxInputLength, useZipCodeFormat } from '@/core/format/contactHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAskToDiscard } from '@/core/navigation/useAskToDiscard'
import { useAppDispatch } from '@/core/store/hooks'
import { useDialog } from '@/design'
import { api } from '@/schema/api'
import { addressFormIncomplete } from '@/util/addressFormIncomplete'
import { useBusyAction } from '@/util/useBusyAction'
import { isEqual, mapEntries } from '@/util/values'
import { useAddressEditContext } from './addressEditContext'
import { type AddressFields, useStoreAddress } from './useStoreAddress'

type Values = Record<'firstName' | 'lastName' | 'address1' | 'address2' | 'city' | 'state' | 'zip', string>

const { Status } = api.DeliverAddressVerifyResponse

/** `latest` is missing for a new address, and once another phone has deleted this one: it is then saved anew. */
export function useAddressForm(latest: api.DeliverAddress | undefined) {
  const zipFormat = useZipCodeFormat()
  const assistZipInput = useAssistZipInput()
  const maxZipLength = useMaxInputLength()
  const { isBusy, saveAddress } = useSaveAddress()
  const hasSentChanges = useRef(false)

  const [saved, setSaved] = useState(latest ?? new api.DeliverAddress())
  if (latest && latest !== saved) setSaved(latest)
  const { firstName, familyName: lastName, address1, address2, city, stateAbbreviation, prefecture } = saved
  const state = stateAbbreviation || prefecture
  const savedValues = { firstName, lastName, address1, address2, city, state, zip: zipFormat.format(saved) }
  // Until a field is typed in, it follows what is saved.
  const [typed, setTyped] = useState<Partial<Values>>({})
  const values: Values = { ...savedValues, ...typed }
  const change = (changes: Partial<Values>) => setTyped((held) => ({ ...held, ...changes }))
  useAskToDiscard(!isEqual(values, savedValues), isBusy)
  const lookup = useZipLookup(change)

  const onChange = (field: keyof Values) => (text: string) => {
    lookup.noteEntry(field)
    if (field !== 'zip') return change({ [field]: text })
    const zip = assistZipInput(values.zip, text.trim()).slice(0, maxZipLength)
    change({ zip })
    void lookup.follow(zip, values.zip)
  }

  const trimmed = mapEntries(values, (_, text) => text.trim())
  const zipCodeComponents = zipFormat.parse(trimmed.zip)
  const isIncomplete = addressFormIncomplete({ ...trimmed, zipCodeComponents })

  function save() {
    if (isIncomplete || !zipCodeComponents) return
    lookup.stop()
    const { firstName, lastName: familyName, address1, address2, city, state: prefecture } = trimmed
    const fields = { firstName, familyName, address1, address2, city, prefecture, ...zipCodeComponents }
    // Once an answer was lost, nobody knows what is saved.
    hasSentChanges.current ||= !latest || !isEqual(trimmed, savedValues)
    saveAddress(fields, { isUnchanged: !hasSentChanges.current })
  }

  return { values, isZipValid: !!zipCodeComponents, isIncomplete, isBusy, onChange, save }
}

function useSaveAddress() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showDialog } = useDialog()
  const showDialogOnError = useShowDialogOnError()
  const confirmAddressChange = useHighVolumeSellerWarning()
  const storeAddress = useStoreAddress()
  const { isBusy, run } = useBusyAction()
  const { args, complete } = useAddressEditContext()

  async function makeDefault(id: number) {
    const outcome = await dispatch(setDefaultDeliverAddress({ id }), showDialogOnError())
    if (setDefaultDeliverAddress.fulfilled.match(outcome)) complete(t('address:default-address-updated'))
    else void dispatch(getDeliverAddresses(), doNothingOnError())
  }

  async function checkAndStore(fields: AddressFields) {
    const data = new api.DeliverAddressVerifyRequest({ ...fields, id: args.id })
    const outcome = await dispatch(verifyAddress({ data }), showDialogOnError())
    if (!verifyAddress.fulfilled.match(outcome) || !navigation.isFocused()) return

    const { status, message } = outcome.payload
    if (status === Status.STATUS_OK || status === Status.STATUS_MODIFIED) {
      await storeAddress(fields)
    } else if (status === Status.STATUS_WARNING) {
      // The check is about the place, and may answer without the recipient.
      const { firstName, familyName } = fields
      const withName = (address: api.DeliverAddress | null) =>
        address && new api.DeliverAddress({ ...address, firstName, familyName })
      const { inputAddress, modifiedAddress } = outcome.payload
      navigation.navigate('AddressEditVerification', {
        message,
        inputAddress: withName(inputAddress),
        modifiedAddress: withName(modifiedAddress),
      })
    } else {
      showDialog({ bodyText: message || t('common:unknown-error'), primaryButtonProps: { title: t('common:ok') } })
    }
  }

  function saveAddress(fields: AddressFields, { isUnchanged }: { isUnchanged: boolean }) {
    if (isUnchanged && args.keepsDefault) return complete()
    confirmAddressChange(() => run(() => (args.id && isUnchanged ? makeDefault(args.id) : checkAndStore(fields))))
  }

  return { isBusy, saveAddress }
}
