import { useEffect, useMemo } from 'react'
import { createTrackEvent, type TrackApplier } from '@/core/analytics/createTrackEvent'
import { TrackEventIds } from '@/core/analytics/trackEventIds'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import type { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { userSuspensionSlice } from './userSuspensionSlice'

const applyCause: TrackApplier<{ itemIds?: string[]; source: string }> = (request, { itemIds, source }) => {
  if (itemIds) request.itemIds = itemIds
  request.source = [source]
}

const w9_required_modal_view = createTrackEvent(TrackEventIds.W9_REQUIRED_MODAL_VIEW, applyCause)
const w9_required_modal_cta_tap = createTrackEvent(TrackEventIds.W9_REQUIRED_MODAL_CTA_TAP, applyCause)

export function useSuspensionNotice({
  subject,
  buttonActions,
  helpCenterCategoryId,
  isArticle,
}: api.UserSuspendedReason) {
  const dispatch = useAppDispatch()
  const { handle } = useDeepLinking('UserSuspendedScreen')
  const { openPath } = useHelpCenter()
  const { itemIds, source } = useAppSelector((state) => state.userSuspension)

  const isW9 = subject.includes('W-9')
  const w9Cause = useMemo(() => (isW9 && source ? { itemIds, source } : undefined), [isW9, itemIds, source])

  useEffect(() => {
    if (w9Cause) dispatch(w9_required_modal_view.trackThunk(w9Cause))
  }, [w9Cause, dispatch])

  useEffect(() => () => void dispatch(userSuspensionSlice.actions.clearState()), [dispatch])

  function pressButton(index: number) {
    const action = buttonActions[index]
    if (!action) return Logger.warn(`Button ${index} of the suspension notice has no action`)
    if (w9Cause) dispatch(w9_required_modal_cta_tap.trackThunk(w9Cause))
    handle(action.url)
  }

  const helpPages = isArticle ? HelpCenterUrlPaths.ARTICLE : HelpCenterUrlPaths.CATEGORY
  const learnMore = () => openPath(helpPages.dynamic(String(helpCenterCategoryId)))

  return { pressButton, learnMore: helpCenterCategoryId === 0 ? undefined : learnMore }
}
