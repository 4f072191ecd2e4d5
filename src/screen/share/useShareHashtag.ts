import { useTranslation } from 'react-i18next'
import { useCompactNumberFormat } from '@/core/format/numberHooks'
import { selectSearchResult } from '@/core/search/state/searchSelectors'
import { useAppStore } from '@/core/store/hooks'
import { linkInMessage, useSystemShare } from '@/core/ui/useSystemShare'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import type { api } from '@/schema/api'

export function useShareHashtag() {
  const { t } = useTranslation()
  const store = useAppStore()
  const systemShare = useSystemShare()
  const { makeWebURL } = useVendaroURL()
  const { toCompactForm } = useCompactNumberFormat()

  const makeURL = (hashtag: string) => `${makeWebURL('/search/')}?${new URLSearchParams({ hashtag })}`

  function share({ hashtagTitle: hashtag }: api.GetHashtagSummaryResponse, searchId: string) {
    const url = makeURL(hashtag)
    const itemCount = toCompactForm(selectSearchResult(store.getState(), searchId)?.numTotalResults ?? 0)
    systemShare({
      url,
      title: t('share-item:hashtag-share-subject', { hashtag }),
      message: t('share-item:hashtag-share-message', { hashtag, itemCount, link: linkInMessage(url) }),
    })
  }

  return { makeURL, share }
}
