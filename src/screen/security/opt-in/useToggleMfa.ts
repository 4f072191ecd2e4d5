import { useShowToastOnError } from '@/core/api/toastOnError'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { toggleMfaOptInStatus } from '../mfaOperations'
import { selectIsMfaOn } from '../mfaSlice'

/** Brings a medium to the wanted value. The backend's refusals are left to `ExceptionDialog`. */
export function useToggleMfa() {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const showToastOnError = useShowToastOnError()

  return (type: api.MFAType, isWanted: boolean, consentPromptShown = false) => {
    if (selectIsMfaOn(store.getState(), type) === isWanted) return
    dispatch(toggleMfaOptInStatus({ type, consentPromptShown }), (errorResult) => {
      if (!errorResult.apiError?.error) showToastOnError()(errorResult)
    })
  }
}
