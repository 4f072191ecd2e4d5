import { useRef, useState } from 'react'
import { getKycVerificationStatus, startJumio, startKyc, submitJumio } from '@/core/api/endpoints/kyc'
import { getUserSelf } from '@/core/api/endpoints/user'
import type { ErrorHandler } from '@/core/api/errorResult'
import { logOnError } from '@/core/api/logOnError'
import { getJumioSdkError, startJumioSdk } from '@/core/identity/jumioBridge'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { openAppSettings } from '@/platform/appSettings'
import { JumioErrorCode } from '@/platform/jumio'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

const Report = api.PostKycGovtIdJumioSubmitRequest

/** Runs the capture of a document and reports its outcome. `needsKycStart` when no check has been opened yet. */
export function useIdCapture({ needsKycStart }: { needsKycStart: boolean }) {
  const navigation = useAppNavigation()
  const dispatch = useAppDispatch()
  const { isBusy, run } = useBusyAction()
  const [failure, setFailure] = useState<'retryErrorOccurred' | 'cameraPermissionRequired'>()
  const unsentReport = useRef<api.PostKycGovtIdJumioSubmitRequest>(undefined)

  const onError: ErrorHandler = (errorResult) => {
    logOnError(errorResult)
    setFailure('retryErrorOccurred')
  }

  async function sendReport(data: api.PostKycGovtIdJumioSubmitRequest) {
    const result = await dispatch(submitJumio({ data }), onError)
    const isSent = submitJumio.fulfilled.match(result)
    unsentReport.current = isSent ? undefined : data
    if (!isSent) return
    setFailure(undefined)
    await Promise.all([dispatch(getKycVerificationStatus()), dispatch(getUserSelf())])
  }

  async function reportFailedRun(workFlowExecutionId: string, thrown: unknown) {
    const { code, message } = getJumioSdkError(thrown)
    if (code === JumioErrorCode.NO_CAMERA_ACCESS) setFailure('cameraPermissionRequired')
    else if (code !== JumioErrorCode.CANCELLED) setFailure('retryErrorOccurred')
    const error = new api.PostKycGovtIdJumioSubmitRequest.Error({
      code: code ?? undefined,
      message: message ?? undefined,
    })
    await dispatch(submitJumio({ data: new Report({ status: Report.Status.ERROR, workFlowExecutionId, error }) }))
  }

  async function capture() {
    // Nobody shall photograph the document twice because a report didn't come through.
    if (unsentReport.current) return sendReport(unsentReport.current)
    if (needsKycStart && !startKyc.fulfilled.match(await dispatch(startKyc(), onError))) return
    const started = await dispatch(startJumio(), onError)
    if (!startJumio.fulfilled.match(started) || !navigation.isFocused()) return

    const { token, dataCenter, workFlowExecutionId } = started.payload
    await startJumioSdk({ token, datacenter: dataCenter }).then(
      ({ workflowExecutionId: ownId }) =>
        sendReport(new Report({ status: Report.Status.SUCCESS, workFlowExecutionId: ownId ?? workFlowExecutionId })),
      (thrown) => reportFailedRun(workFlowExecutionId, thrown),
    )
  }

  const start = () => run(capture)

  /** What the button of the failure's view does. */
  function recover() {
    if (unsentReport.current) return start()
    if (failure === 'cameraPermissionRequired') openAppSettings()
    return setFailure(undefined)
  }

  return { isBusy, failure, start, recover }
}
