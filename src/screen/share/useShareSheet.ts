import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { useShareItem } from '@/core/item/useShareItem'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { colors } from '@/design'
import { copyToClipboard } from '@/platform/clipboard'
import { Logger } from '@/util/logger'
import { useBusyAction } from '@/util/useBusyAction'
import type { ShareParams } from './routes'
import { social_share_modal_platform_tap, social_share_modal_view } from './shareEvents'
import { useShareHashtag } from './useShareHashtag'

export function useShareSheet(params: ShareParams) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showToast } = useToast()
  const copying = useBusyAction()
  const item = useShareItem()
  const hashtag = useShareHashtag()
  const shareContent = `${params.type}_share`
  const shareContentOwner = params.isMine ? 'own' : 'other'

  useEffect(() => {
    dispatch(social_share_modal_view.trackThunk({ shareContent, shareContentOwner }))
  }, [dispatch, shareContent, shareContentOwner])

  const report = (shareContentMedium: string) =>
    dispatch(social_share_modal_platform_tap.trackThunk({ shareContent, shareContentMedium }))

  async function copyLink() {
    report('copy_link')
    const url =
      params.type === 'item' ? item.makeURL(params.itemId) : hashtag.makeURL(params.hashtagSummary.hashtagTitle)
    try {
      await copyToClipboard(url)
    } catch (error) {
      Logger.error(error)
      showToast(t('common:generic-error-toast'))
      return
    }
    if (navigation.isFocused()) navigation.goBack()
    const icon = { kind: 'checkmark_filled_24', color: colors.ultraLightGray } as const
    runAfterNavigation(() => showToast(t('common:link-copied-to-clipboard'), 'dark', { data: { close: true, icon } }))
  }

  function showMoreOptions() {
    report('more_options')
    if (params.type === 'item') item.share(params.itemId)
    else hashtag.share(params.hashtagSummary, params.searchId)
  }

  return { copyLink: () => copying.run(copyLink), showMoreOptions }
}
