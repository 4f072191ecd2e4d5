/*
 * Handles the press on a push notification: tracks it and follows its link, once per press even
 * when two reporters announce it. The counts that tell a repeat from a new press live at module
 * level, so all users of the hook share them.
 */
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

type Reporter = 'messaging' | 'phone'

const reports = new Map<string, Record<Reporter, number>>()

/** A press is reported by both, or by one of them. A chat's next message can bring the very same data again. */
function isNewPress({ url, activity_name, push_tracking_id, push_sender }: PushData, reporter: Reporter) {
  // The other fields differ: a phone adds its own.
  const identity = JSON.stringify([url, activity_name, push_tracking_id, push_sender])
  const counts = reports.get(identity) ?? { messaging: 0, phone: 0 }
  reports.set(identity, counts)
  const handled = Math.max(counts.messaging, counts.phone)
  // A press is new when it lifts this reporter's count above the higher of the two counts before
  // it. From 0 and 0, messaging reaches 1 > 0: new. Phone then reaches 1 > 1: the same press.
  // Messaging again reaches 2 > 1: a new press with equal data.
  return ++counts[reporter] > handled
}

export function usePushNotification() {
  const dispatch = useAppDispatch()
  const links = useDeepLinking('usePushNotification', { isPush: true })

  function handle(data: PushData, reporter: Reporter) {
    if (!isNewPress(data, reporter)) return

    dispatch(
      push_open.trackThunk({
        activityName: data.activity_name,
        pushTrackingId: data.push_tracking_id,
        pushSender: data.push_sender,
      }),
    )
    // A push without a link has still been tracked above.
    if (data.url) links.handle(data.url)
  }

  return { handle }
}
