import { useTranslation } from 'react-i18next'
import { postAuthenticationParameters } from '@/core/api/endpoints/item'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useItemAuthenticationContext } from './itemAuthenticationContext'
import { declineAuthentication } from './itemAuthenticationOperations'
import {
  declined,
  getItemAssessmentPhotoTypes,
  selectEntries,
  setFact,
  setWithCertificate,
  submitted,
} from './itemAuthenticationSlice'

const { WAIT_PAYMENT, PENDING_REVIEW, APPROVED } = api.AuthenticItemStatus.Status
const { AuthenticationType } = api.AuthenticItemInfoSubmissionRequest

export type AuthenticationForm = ReturnType<typeof useAuthenticationForm>

function stepOf(detail: api.ItemDetail) {
  const status = detail.AuthenticItemStatus?.status
  if (status === WAIT_PAYMENT) return 'payment'
  if (status === PENDING_REVIEW) return 'review'
  return status === APPROVED || !getItemAssessmentPhotoTypes(detail)?.length ? 'nothing' : 'photos'
}

export function useAuthenticationForm(detail: api.ItemDetail) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const showToastOnError = useShowToastOnError()
  const { showAlert } = useAlert()
  const { args, complete, pay } = useItemAuthenticationContext()
  const { isBusy, run } = useBusyAction()
  const requesterUserId = useAppSelector(selectCurrentUserID)
  const { itemId } = args
  const { photos, facts: factValues, withCertificate } = useAppSelector((state) => selectEntries(state, itemId))

  const step = stepOf(detail)
  const criteria = detail.AuthenticItemCriteria
  const photoTypes = getItemAssessmentPhotoTypes(detail) ?? []
  const facts = (criteria?.assessmentMetaDatas ?? []).map(
    (fact) => new api.AuthenticItemAssessmentMetadata({ ...fact, value: factValues[fact.type] ?? '' }),
  )
  const isFeeDue = withCertificate || (criteria?.paymentCriteria?.reviewFee ?? 0) > 0
  const isComplete =
    Object.values(photos).every(({ isUploading }) => !isUploading) &&
    photoTypes.every(({ id, isMandatory }) => !isMandatory || photos[id]?.id) &&
    facts.every(({ value, isMandatory }) => !isMandatory || value.trim())

  async function submit() {
    // A seller who drops the certificate of a free check has nothing left to pay, and only says so.
    if (step === 'payment' && isFeeDue) return pay(withCertificate)
    const request = new api.AuthenticItemInfoSubmissionRequest({
      requesterUserId,
      assessmentPhotos: photoTypes.flatMap((photoType) => {
        const tempPhotoId = photos[photoType.id]?.id
        return tempPhotoId ? [new api.AssessmentPhotoUpload({ tempPhotoId, photoType })] : []
      }),
      assessmentMetaData: facts,
      authenticationType: withCertificate
        ? AuthenticationType.AUTHENTICATION_TYPE_WITH_CERTIFICATE
        : AuthenticationType.AUTHENTICATION_TYPE_WITHOUT_CERTIFICATE,
    })
    const outcome = await dispatch(postAuthenticationParameters({ itemId, request }), showDialogOnError())
    if (!postAuthenticationParameters.fulfilled.match(outcome)) return
    dispatch(submitted({ itemId }))
    if (outcome.payload.isCheckoutRequired) pay(withCertificate)
    else complete()
  }

  function decline() {
    dispatch(declineAuthentication(itemId), showToastOnError())
    dispatch(declined({ itemId }))
    complete()
  }

  const confirmCancelAuthentication = () =>
    showAlert({
      message: t('item-authentication:cancel-authentication-confirmation'),
      actionButtons: [{ text: t('common:ok'), onPress: decline }],
      dismissButton: { text: t('common:go-back') },
    })

  return {
    step,
    criteria,
    photoTypes,
    facts,
    withCertificate,
    isFeeDue,
    isBusy,
    canSubmit: !isBusy && (step === 'payment' || isComplete),
    setFact: (type: number, value: string) => dispatch(setFact({ itemId, type, value })),
    toggleCertificate: () => dispatch(setWithCertificate({ itemId, withCertificate: !withCertificate })),
    handleSubmit: () => run(submit),
    confirmCancelAuthentication,
  } as const
}
