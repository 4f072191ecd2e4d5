import { AppState as AppStatus, Platform } from 'react-native'
import {
  app_first_launch,
  app_launch,
  app_push_permission_update,
  app_tracking_authorization_update,
} from '@/core/analytics/appEvents'
import { getContentCards, requestContentCards } from '@/core/api/endpoints/braze'
import { registerPushToken } from '@/core/api/endpoints/push'
import { experimentSlice } from '@/core/experiments/experimentSlice'
import { diffUpdateMasterSet, restoreMasterSet } from '@/core/master/masterOperations'
import { restoreUUID } from '@/core/store/authOperations'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { makeSelectAppBadgeCount } from '@/core/store/badgeSelectors'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { withErrorHandler } from '@/core/store/hooks'
import { requestPushPermissions } from '@/core/store/systemOperations'
import type { AppState, AppStore } from '@/core/store/types'
import { adjust } from '@/platform/adjust'
import { braze } from '@/platform/braze'
import { messaging } from '@/platform/messaging'
import { notifications } from '@/platform/notifications'
import { PushAuthorizationStatus } from '@/platform/pushConstants'
import { addBreadcrumb } from '@/platform/sentry'
import type { Subscription } from '@/platform/stand-in/control'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { toMS } from '@/util/toMS'
import { loadFlags } from './followServices'
import {
  developerRestores,
  loadNewsCounts,
  preferenceRestores,
  type StartUpOperation,
  userReads,
} from './startUpOperations'

const loadContentCards = createAsyncThunk('app/loadContentCards', async (_, { dispatch }) => {
  await dispatch(requestContentCards()).unwrap()
  await dispatch(getContentCards()).unwrap()
})

/** Whether the backend may not know yet whose phone this is: a sign-out without a connection can't tell it. */
let isPushTokenDue = false

/** The backend keeps a push token for its latest sender only. */
const handOverPushToken = createAsyncThunk('app/handOverPushToken', async (_, { dispatch }) => {
  isPushTokenDue = true
  const status = await dispatch(requestPushPermissions({ checkOnly: true })).unwrap()
  if (status !== PushAuthorizationStatus.AUTHORIZED && status !== PushAuthorizationStatus.PROVISIONAL) return
  const platform = Platform.select({
    ios: api.Platform.IOS,
    android: api.Platform.ANDROID,
    default: api.Platform.UNKNOWN,
  })
  const data = new api.PushTokenRequest({ pushToken: await messaging.getToken(), platform })
  await dispatch(registerPushToken({ data })).unwrap()
  isPushTokenDue = false
})

const showOnAppIcon = (count: number) => notifications.setBadgeCount(count).catch(Logger.warn)

function onChange<Value>(
  store: AppStore,
  select: (state: AppState) => Value,
  listener: (value: Value, previous: Value) => void,
): Subscription {
  let last = select(store.getState())
  const remove = store.subscribe(() => {
    const value = select(store.getState())
    if (value === last) return
    const previous = last
    last = value
    listener(value, previous)
  })
  return { remove }
}

const MASTER_DATA_RETRY_MS = toMS({ min: 1 })

/** A first start that got no master data would stay without filters and names: it asks again when items arrive. */
function loadMasterData(store: AppStore) {
  const dispatch = withErrorHandler(store.dispatch)
  let nextTry = Number.POSITIVE_INFINITY

  async function update() {
    nextTry = Number.POSITIVE_INFINITY
    const { payload: isAnswered } = await dispatch(diffUpdateMasterSet())
    if (isAnswered === false) nextTry = Date.now() + MASTER_DATA_RETRY_MS
  }

  dispatch(restoreMasterSet()).then(update)
  return onChange(
    store,
    (state) => state.entity.items,
    () => Date.now() >= nextTry && store.getState().entity.masterSet.generated === 0 && update(),
  )
}

/** Loads what the app needs at start and keeps it current. Gives the function that ends its subscriptions. */
export function startBindings(store: AppStore) {
  const dispatch = withErrorHandler(store.dispatch)

  function run(operations: StartUpOperation[]) {
    for (const operation of operations) dispatch(operation())
  }

  function runForUser(operations: StartUpOperation[]) {
    if (selectCurrentUserID(store.getState()) !== undefined) run(operations)
  }

  function onUserChanged() {
    dispatch(experimentSlice.actions.initialize())
    run([loadFlags, loadContentCards, handOverPushToken])
    runForUser(userReads)
  }

  function onReturn() {
    dispatch(loadNewsCounts())
    if (isPushTokenDue) dispatch(handOverPushToken())
  }

  function onUserDataReset() {
    run(preferenceRestores)
    notifications.dismissAll().catch(Logger.warn)
  }

  function onPushPermissionChanged(_: unknown, previous: PushAuthorizationStatus | undefined) {
    // The first reading of a run is no change.
    if (previous === undefined) return
    dispatch(app_push_permission_update.trackThunk())
    dispatch(handOverPushToken())
  }

  dispatch(restoreUUID())
  const masterData = loadMasterData(store)
  // The push token too: an earlier run may not have got it through, and a visitor would go on getting the last user's.
  run([...preferenceRestores, ...developerRestores, handOverPushToken])
  runForUser(userReads)
  // The icon still shows the last run's count, which no change corrects if nothing is unread now.
  showOnAppIcon(0)
  dispatch(app_launch.trackThunk())
  if (store.getState().system.appLaunchCount === 1) dispatch(app_first_launch.trackThunk())

  const subscriptions = [
    masterData,
    braze.subscribeToInAppMessage(() =>
      addBreadcrumb({ category: 'log', level: 'info', message: 'braze_in_app_message_received' }),
    ),
    adjust.onTrackingAuthorization((status) => dispatch(app_tracking_authorization_update.trackThunk({ status }))),
    messaging.onMessage(() => dispatch(loadNewsCounts())),
    AppStatus.addEventListener('change', (status) => status === 'active' && onReturn()),
    onChange(store, (state) => state.system.userDataResets, onUserDataReset),
    onChange(store, selectCurrentUserID, onUserChanged),
    onChange(
      store,
      (state) => state.system.consents,
      () => runForUser([...userReads, handOverPushToken]),
    ),
    onChange(store, (state) => state.system.pushNotifications.permissionStatus, onPushPermissionChanged),
    onChange(store, makeSelectAppBadgeCount(), showOnAppIcon),
  ]
  return () => {
    for (const subscription of subscriptions) subscription?.remove()
  }
}
