import { use, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useZipLookup } from '@/core/address/useZipLookup'
import { refusalOf } from '@/core/api/apiError'
import { getKycVerificationStatus, postCipVerify } from '@/core/api/endpoints/kyc'
import { doNothing } from '@/core/api/errorHandlers'
import { errorResultOf } from '@/core/api/errorResult'
import { useAssistZipInput, useZipCodeFormat } from '@/core/format/contactHooks'
import { CipVerificationContext } from '@/core/identity/cipVerificationContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAskToDiscard } from '@/core/navigation/useAskToDiscard'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { useBusyAction } from '@/util/useBusyAction'
import { isEqual } from '@/util/values'
import {
  type CipFields,
  type CipFormErrors,
  type CipTextField,
  formatForAPI,
  matchMessageToField,
  typeBirthday,
  validateForm,
} from './cipForm'

const NO_ERRORS: CipFormErrors = { errorsPresent: false, fields: {} }

export function useCipFields(address: api.KycCipAddress | undefined, isSending: boolean) {
  const zipFormat = useZipCodeFormat()
  const assistZipInput = useAssistZipInput()

  const [fields, setFields] = useState((): CipFields => {
    const { address1, address2, city, state, zipCode1, zipCode2 } = address ?? new api.KycCipAddress()
    const zipCodeComponents = address && { zipCode1, zipCode2 }
    const zip = zipFormat.format({ zipCode1, zipCode2 })
    const person = { firstName: '', lastName: '', birthday: '', ssnLast4: '' }
    return { ...person, address1, address2, city, state, zip, zipCodeComponents }
  })
  const [given] = useState(fields)
  const change = (changes: Partial<CipFields>) => setFields((held) => ({ ...held, ...changes }))
  useAskToDiscard(!isEqual(fields, given), isSending)

  const lookup = useZipLookup(change)

  function typeZip(text: string) {
    const zip = assistZipInput(fields.zip, text.trim())
    change({ zip, zipCodeComponents: zipFormat.parse(zip) ?? { zipCode1: '', zipCode2: '' } })
    void lookup.follow(zip, fields.zip)
  }

  function type(field: CipTextField, text: string) {
    lookup.noteEntry(field)
    if (field === 'zip') typeZip(text)
    else if (field === 'birthday') change({ birthday: typeBirthday(fields.birthday, text) })
    // Of a whole number that is pasted, the last four are meant.
    else if (field === 'ssnLast4') change({ ssnLast4: lastFourOf(text) })
    else change({ [field]: text })
  }

  return { fields, isComplete: validateForm(fields), type }
}

function lastFourOf(text: string) {
  const digits = text.replace(/\D/g, '')
  return digits.length === 9 ? digits.slice(-4) : digits.slice(0, 4)
}

export function useCipSubmission() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const context = use(CipVerificationContext)
  const { isBusy, run } = useBusyAction()
  const [errors, setErrors] = useState(NO_ERRORS)

  function fail(message = '') {
    const field = matchMessageToField(message)
    setErrors({ errorsPresent: true, fields: field ? { [field]: message } : {} })
  }

  async function onComplete(fields: CipFields) {
    setErrors(NO_ERRORS)
    const data = await formatForAPI(fields).catch((error) => Logger.warn('Encryption failed', undefined, error))
    if (!data) return fail()

    const result = await dispatch(postCipVerify({ data }), doNothing)
    const status = postCipVerify.fulfilled.match(result) && result.payload.verificationStatus?.verifyStatus
    if (status !== api.KycVerify.Status.VERIFIED) {
      if (refusalOf(result)?.code === api.Error.Code.USER_SUSPENDED) dispatch(getKycVerificationStatus())
      return fail(errorResultOf(result)?.friendlyErrorMessage)
    }

    const toast = t('cip:submit-success-toast')
    if (context && navigation.isFocused()) return context.complete(toast)
    showToast(toast)
    if (navigation.isFocused()) navigation.pop(2)
  }

  return { errors, isBusy, submit: (fields: CipFields) => run(() => onComplete(fields)) }
}
