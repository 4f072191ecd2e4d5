/*
 * Sends two kinds of message into the page: the access token after a load, and photos once the
 * context holds some. Both need an origin that `trustedOriginOf` accepted. The load handler stores
 * it for the photos, so a page must have loaded before photos can be handed over.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { getVendaroToken } from '@/core/api/endpoints/token'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useLatestDispatch } from '@/core/store/useLatestDispatch'
import { useToast } from '@/core/ui/toast/useToast'
import { useSelectHelpCenterUrl, useSelectWebUrl } from '@/core/web/webSelectors'
import { isDevEnvironment } from '@/platform/buildSettings'
import { readPhotoAsDataUrl } from '@/platform/photos'
import { Logger } from '@/util/logger'
import { messageScript, trustedOriginOf } from './pageMessages'
import { useWebContext } from './webContext'

/** Hands the access token and the pending photos to the marketplace's own pages. Gives the handler of a loaded page. */
export function usePageMessages(runInPage: (script: string) => void) {
  const { t } = useTranslation()
  const dispatchLatest = useLatestDispatch()
  const showToastOnError = useShowToastOnError()
  const { showToast } = useToast()
  const bases = [useSelectWebUrl(), useSelectHelpCenterUrl()]
  const { pendingUploadImageUris, setPendingUploadImageUris } = useWebContext()
  const [pageOrigin, setPageOrigin] = useState<string>()

  const handOverPhotos = useEffectEvent(async (uris: string[]) => {
    // Cleared before the reading starts, so photos that are added meanwhile are not wiped out
    // afterwards. A batch that fails is not tried again.
    setPendingUploadImageUris([])
    try {
      if (!pageOrigin) throw new Error('A page outside the marketplace asked for photos')
      // One photo that can't be read rejects the whole batch: of three with one broken, the page
      // gets none.
      const images = await Promise.all(uris.map(readPhotoAsDataUrl))
      runInPage(messageScript(pageOrigin, { type: 'images', images }))
    } catch (error) {
      Logger.warn(error)
      showToast(t('common:web.photo-failed'))
    }
  })

  // Clearing the list runs this effect once more; the length check ends it there.
  useEffect(() => {
    if (pendingUploadImageUris.length > 0) handOverPhotos(pendingUploadImageUris)
  }, [pendingUploadImageUris])

  return async function onPageLoaded(url: string) {
    // Outside development the list is empty, so no local address is accepted.
    const origin = trustedOriginOf(url, isDevEnvironment ? bases : [])
    // Also set when it is `undefined`; otherwise an outside page would keep the origin of the page
    // before it.
    setPageOrigin(origin)
    if (!origin) return
    const outcome = await dispatchLatest(getVendaroToken(), showToastOnError())
    if (!getVendaroToken.fulfilled.match(outcome)) return
    // Uses the origin of the load that asked for the token. If another page has replaced it during
    // the wait, the script finds a different origin and sends nothing.
    runInPage(messageScript(origin, { type: 'accessToken', accessToken: outcome.payload.accessToken }))
  }
}
