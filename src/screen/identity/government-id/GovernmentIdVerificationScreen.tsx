import { forSignedInUser } from '@/core/account/forSignedInUser'
import { getKycVerificationStatus } from '@/core/api/endpoints/kyc'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppSelector } from '@/core/store/hooks'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { LoadingStateOverlay } from '@/design'
import { api } from '@/schema/api'
import {
  ErrorGovIdVerification,
  InReviewGovIdVerification,
  StartGovIdVerification,
  SuccessGovIdVerification,
  useContactSupport,
} from './GovIdViews'
import { useIdCapture } from './useIdCapture'

const {
  KYC_REQUEST_VERIFICATION_STATUS_UNSPECIFIED: UNSPECIFIED,
  KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_SUCCESS: SUCCESS,
  KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_IN_PROGRESS: IN_PROGRESS,
  KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_FAILED: FAILED,
  KYC_REQUEST_VERIFICATION_STATUS_DOC_VALIDATION_FAILED: DOCUMENT_FAILED,
  KYC_REQUEST_VERIFICATION_STATUS_DOC_VALIDATION_SUSPENDED: SUSPENDED,
} = api.KycRequestVerificationStatus

export const GovernmentIdVerificationScreen = forSignedInUser(() => {
  const { kycTrigger } = useAppRouteParams('GovernmentIdVerification')
  const status = useLoadable({
    select: (state) => state.governmentIdVerification.verificationStatus,
    load: getKycVerificationStatus,
  })
  const capture = useIdCapture({ needsKycStart: kycTrigger === 'user' && status.data === UNSPECIFIED })

  return (
    <>
      <LoadableView loadable={status}>{(data) => <StatusView status={data} capture={capture} />}</LoadableView>
      {capture.isBusy && <LoadingStateOverlay />}
    </>
  )
})

type Props = { status: api.KycRequestVerificationStatus; capture: ReturnType<typeof useIdCapture> }

function StatusView({ status, capture }: Props) {
  const navigation = useAppNavigation()
  const contactSupport = useContactSupport()
  const isRooted = useAppSelector((state) => state.system.isRootedDevice)
  const leave = () => navigation.isFocused() && navigation.goBack()

  if (status === SUCCESS) return <SuccessGovIdVerification onButtonPress={leave} />
  if (isRooted) return <ErrorGovIdVerification type="rootedDevice" onButtonPress={leave} />
  if (status === IN_PROGRESS) return <InReviewGovIdVerification />
  if (status === FAILED) return <ErrorGovIdVerification type="verificationFailed" onButtonPress={leave} />
  if (status === SUSPENDED) return <ErrorGovIdVerification type="suspended" onButtonPress={contactSupport} />
  if (capture.failure) return <ErrorGovIdVerification type={capture.failure} onButtonPress={capture.recover} />
  if (status === DOCUMENT_FAILED) return <ErrorGovIdVerification type="retryPossible" onButtonPress={capture.start} />
  return <StartGovIdVerification onButtonPress={capture.start} />
}
