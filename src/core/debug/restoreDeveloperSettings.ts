import { getPrRedirectionSupportedMicroservices } from '@/core/api/endpoints/debug'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { withErrorHandler } from '@/core/store/hooks'
import { isDevEnvironment } from '@/platform/buildSettings'
import {
  restoreAllMicroservicePRs,
  restoreConnectLocalServerEnabled,
  restoreLocalServerPort,
  switchSettings,
  textSettings,
} from './debugOperations'

/** The base URL is not among them: it is restored before the first request. */
export const restoreDeveloperSettings = createAsyncThunk('debug/restoreDeveloperSettings', async (_, context) => {
  if (!isDevEnvironment) return
  const dispatch = withErrorHandler(context.dispatch)
  for (const { restore } of Object.values(textSettings)) dispatch(restore())
  for (const { restore } of Object.values(switchSettings)) dispatch(restore())
  for (const kind of ['web', 'hc'] as const) {
    dispatch(restoreConnectLocalServerEnabled({ kind }))
    dispatch(restoreLocalServerPort({ kind }))
  }
  await dispatch(getPrRedirectionSupportedMicroservices())
  await dispatch(restoreAllMicroservicePRs())
})
