import { createTrackEvent } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { useAppDispatch } from '@/core/store/hooks'
import type { PushData } from '@/platform/pushConstants'
import { useDeepLinking } from './useDeepLinking'

type PushOpen = { activityName?: string; pushTrackingId?: string; pushSender?: string }

export const push_open = createTrackEvent<PushOpen>(
  TrackEventIds.PUSH_OPEN,
  (event, { activityName, pushTrackingId, pushSender }) => {
    if (activityName !== undefined) event.svalue = activityName
    if (pushTrackingId !== undefined) event.pushTrackingId = pushTrackingId
    if (pushSender !== undefined) event.pushSender = pushSender
  },
)

// One pressed notification is reported by both the messaging service and the phone.
const opened = new Set<string>()

export function usePushNotification() {
  const dispatch = useAppDispatch()
  const links = useDeepLinking('usePushNotification', { isPush: true })

  function handle(data: PushData) {
    const identity = JSON.stringify(data, Object.keys(data).sort())
    if (opened.has(identity)) return
    opened.add(identity)

    dispatch(
      push_open.trackThunk({
        activityName: data.activity_name,
        pushTrackingId: data.push_tracking_id,
        pushSender: data.push_sender,
      }),
    )
    if (data.url) links.handle(data.url)
  }

  return { handle }
}
