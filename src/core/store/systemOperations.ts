import { createAction } from '@reduxjs/toolkit'
import {
  restoreLorvexBaseUrl,
  restoreUseJSONForAcceptHeader,
  restoreUseJSONForContentTypeHeader,
} from '@/core/debug/debugOperations'
import { isRootedDevice } from '@/core/identity/jumioBridge'
import { changeInStorage } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { readDeviceType } from '@/platform/device'
import { readLocalization } from '@/platform/locale'
import { notifications } from '@/platform/notifications'
import type { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { noop } from '@/util/values'
import { withTimeout } from '@/util/withTimeout'
import { restoreCurrentUser, restoreToken, restoreUUID } from './authOperations'
import { createAsyncThunk } from './createAsyncThunk'

const STEP_TIMEOUT_MS = 3000

export const hookGlobalException = createAction<api.Error>('system/hookGlobalException')

export const getLocalization = createAsyncThunk('system/getLocalization', readLocalization)
export const getDeviceType = createAsyncThunk('system/getDeviceType', readDeviceType)
export const getIsRootedDevice = createAsyncThunk('system/getIsRootedDevice', isRootedDevice)

export const requestPushPermissions = createAsyncThunk(
  'system/requestPushPermissions',
  ({ checkOnly }: { checkOnly: boolean }) =>
    checkOnly ? notifications.getPermission() : notifications.requestPermission(),
)

/** A step that fails or never answers must not keep the app blank. */
async function waitBriefly(...steps: { unwrap(): Promise<unknown> }[]) {
  const log = (error: unknown) => Logger.warn('A start-up step failed', undefined, error)
  await Promise.all(steps.map((step) => withTimeout(step.unwrap(), STEP_TIMEOUT_MS).catch(log)))
}

export const setupEssentialData = createAsyncThunk('system/setupEssentialData', async (_, { dispatch }) => {
  await waitBriefly(
    dispatch(restoreLorvexBaseUrl()),
    dispatch(restoreUseJSONForAcceptHeader()),
    dispatch(restoreUseJSONForContentTypeHeader()),
  )
  // Awaited last: a failed count must not show a signed-in user as signed out.
  const launchCount = changeInStorage<number>(StorageKeys.LAUNCH_COUNT, (count = 0) => count + 1)
  launchCount.catch(noop)
  await waitBriefly(dispatch(restoreUUID()), dispatch(restoreToken()), dispatch(restoreCurrentUser()))
  await waitBriefly(dispatch(getLocalization()), dispatch(getDeviceType()), dispatch(getIsRootedDevice()))
  return { launchCount: await withTimeout(launchCount, STEP_TIMEOUT_MS) }
})
