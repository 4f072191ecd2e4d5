import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { useShareItem } from '@/core/item/useShareItem'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useSystemShare } from '@/core/ui/useSystemShare'
import { colors } from '@/design'
import { copyToClipboard } from '@/platform/clipboard'
import { openInOtherApp } from '@/platform/otherApps'
import { Logger } from '@/util/logger'
import { useBusyAction } from '@/util/useBusyAction'
import type { ShareParams } from './routes'
import { social_share_modal_platform_tap, social_share_modal_view } from './shareEvents'
import { addressOf, type ShareAction } from './shareTargets'
import { useShareHashtag } from './useShareHashtag'
import { useShareProfile } from './useShareProfile'

export function useShareSheet(params: ShareParams) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { showToast } = useToast()
  const { run } = useBusyAction()
  const systemShare = useSystemShare()
  const readContent = useShareContent(params)
  const shareContent = `${params.type}_share`
  const shareContentOwner = params.isMine ? 'own' : 'other'

  useEffect(() => {
    dispatch(social_share_modal_view.trackThunk({ shareContent, shareContentOwner }))
  }, [dispatch, shareContent, shareContentOwner])

  const report = (shareContentMedium: string) =>
    dispatch(social_share_modal_platform_tap.trackThunk({ shareContent, shareContentMedium }))

  async function shareOn(action: ShareAction) {
    report(action.toLowerCase())
    const content = readContent()
    const address = addressOf(action, content)
    if (address) await openInOtherApp(address).catch(() => systemShare(content))
    else systemShare(content)
  }

  async function copyLink() {
    report('copy_link')
    try {
      await copyToClipboard(readContent().url)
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
    systemShare(readContent())
  }

  return {
    shareOn: (action: ShareAction) => run(() => shareOn(action)),
    copyLink: () => run(copyLink),
    showMoreOptions,
  }
}

/** Read at the press, so that what has loaded since the sheet opened is in it. */
function useShareContent(params: ShareParams) {
  const item = useShareItem()
  const profile = useShareProfile()
  const hashtag = useShareHashtag()

  return () => {
    if (params.type === 'hashtag') {
      const name = params.hashtagSummary.hashtagTitle
      const message = hashtag.makeMessage(name, params.searchId)
      return { url: hashtag.makeURL(name), title: hashtag.makeSubject(name), message }
    }
    const [texts, id] = params.type === 'item' ? [item, params.itemId] : [profile, params.userId]
    return { url: texts.makeURL(id), title: texts.makeSubject(id), message: texts.makeMessage(id) }
  }
}
