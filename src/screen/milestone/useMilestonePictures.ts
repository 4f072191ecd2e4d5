/*
 * Loads the milestone previews through the store and turns them into pictures that can be shown,
 * shared and saved. The first hook supplies the list, and the second takes one picture of it and
 * returns ready button handlers that deal with their own failures.
 */
import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { generateImagePreviews } from '@/core/api/endpoints/user'
import { logOnError } from '@/core/api/logOnError'
import { useAppDispatch } from '@/core/store/hooks'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { useToast } from '@/core/ui/toast/useToast'
import { savePicture, sharePicture } from '@/platform/pngPicture'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { useBusyAction } from '@/util/useBusyAction'
import { share_milestone_modal_download_cta_tap, share_milestone_modal_share_cta_tap } from './milestoneEvents'

function toPicture(preview: api.UserShareImagePreview) {
  // `bytes: String` makes `toObject` give the image bytes as base64 text, which the data URL
  // needs.
  const base64 = String(api.UserShareImagePreview.toObject(preview, { bytes: String }).imageData ?? '')
  const { kind, altText } = preview
  return { kind, altText, base64, name: `vendaro-milestone-${kind}.png`, url: `data:image/png;base64,${base64}` }
}

export type MilestonePicture = ReturnType<typeof toPicture>

export function useGeneratePreviewImages() {
  // With an endless `freshFor`, pictures once loaded don't go stale by age. `retry` asks for them
  // again.
  const { status, data, refresh } = useLoadable({
    select: (state) => state.userMilestone.previewImages,
    load: generateImagePreviews,
    freshFor: Number.POSITIVE_INFINITY,
    onError: logOnError,
  })
  // Encoding the images is costly, so it is redone only when `data` changes and not at every
  // render.
  return { status, pictures: useMemo(() => data?.map(toPicture), [data]), retry: refresh }
}

export function usePictureActions(picture: MilestonePicture) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const { run } = useBusyAction()
  const shareImageKind = picture.kind

  // Wraps an action for a button: a rejection is logged and shown as the given toast, so the press
  // handler itself doesn't reject.
  const attempt = (action: () => Promise<void>, failure: string) => () =>
    run(action).catch((error) => {
      Logger.warn(error)
      showToast(failure)
    })

  async function share() {
    // Tracked before the picture is handed over, so the tap counts even if sharing then fails.
    dispatch(share_milestone_modal_share_cta_tap.trackThunk({ shareImageKind }))
    await sharePicture(picture)
  }

  async function save() {
    dispatch(share_milestone_modal_download_cta_tap.trackThunk({ shareImageKind }))
    await savePicture(picture, {
      title: t('user-milestone:rationale-title'),
      message: t('user-milestone:rationale-message'),
      buttonNegative: t('common:cancel'),
      buttonPositive: t('common:ok'),
    })
    // Reached only once saving has resolved. A rejection skips it and ends in the failure toast of
    // `attempt`.
    showToast(t('user-milestone:saved'))
  }

  return {
    share: attempt(share, t('common:generic-error-toast')),
    save: attempt(save, t('user-milestone:failed-to-download')),
  }
}
