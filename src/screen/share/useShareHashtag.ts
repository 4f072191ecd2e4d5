import { useTranslation } from 'react-i18next'
import { useCompactNumberFormat } from '@/core/format/numberHooks'
import { selectSearchResult } from '@/core/search/state/searchSelectors'
import { useAppStore } from '@/core/store/hooks'
import { linkInMessage } from '@/core/ui/useSystemShare'
import { useVendaroURL } from '@/core/web/useVendaroURL'

export function useShareHashtag() {
  const { t } = useTranslation()
  const store = useAppStore()
  const { makeWebURL } = useVendaroURL()
  const { toCompactForm } = useCompactNumberFormat()

  const makeURL = (hashtag: string) => `${makeWebURL('/search/')}?${new URLSearchParams({ hashtag })}`
  const makeSubject = (hashtag: string) => t('share-item:hashtag-share-subject', { hashtag })

  function makeMessage(hashtag: string, searchId: string) {
    const itemCount = toCompactForm(selectSearchResult(store.getState(), searchId)?.numTotalResults ?? 0)
    return t('share-item:hashtag-share-message', { hashtag, itemCount, link: linkInMessage(makeURL(hashtag)) })
  }

  return { makeURL, makeSubject, makeMessage }
}
