/*
 * Heads the results of a hashtag search with its title, follower and item counts, and, while no
 * filter is set, with follow and share buttons and related hashtags. The hashtag comes from the
 * keyword in the search bar's context, the summary from `useHashtagSummary`, and the item count
 * from the search result itself. Following goes back through that hook, which updates the summary
 * shown here. A related hashtag opens a result screen of its own.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useCompactNumberFormat } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useSearchSuggestContext } from '@/core/search/bar/searchSuggestContext'
import { countFilters, isHashtagKeyword } from '@/core/search/criteria'
import { toHashtagSearch } from '@/core/search/hooks/useHashtagNavigation'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { useSearchContext } from '@/core/search/searchContext'
import { hashtag_page_related_hashtag_tap } from '@/core/search/searchEvents'
import { useAppDispatch } from '@/core/store/hooks'
import { Divider, spacings, TaggedText, Text, TextButton } from '@/design'
import type { api } from '@/schema/api'
import { splitArray } from '@/util/lists'
import { HashtagTileComponent } from '../HashtagTileComponent'
import { useHashtagSummary } from '../hooks/useHashtagSummary'

/** Stands above the results of a hashtag, except while the user types a new search. */
export function SearchResultHashtagSummary() {
  const { keyword, isActive } = useSearchSuggestContext()
  // Trims before it cuts off the first character, so that a leading space isn't taken for the hash
  // sign: ' #lamp' becomes 'lamp'. A lone '#' leaves an empty string, which is falsy and shows
  // nothing.
  const hashtag = !isActive && isHashtagKeyword(keyword) && keyword.trim().slice(1)
  // The key mounts the body anew for another hashtag, so the summary held in its state never
  // appears under the wrong title.
  return hashtag ? <HashtagSummaryBody key={hashtag} hashtag={hashtag} /> : null
}

function HashtagSummaryBody({ hashtag }: { hashtag: string }) {
  const { t } = useTranslation()
  const { id } = useSearchContext()
  const navigation = useAppNavigation()
  const { toCompactForm } = useCompactNumberFormat()
  const { summary, setFollowing } = useHashtagSummary(id, hashtag)
  // Reads as 0 until the search has a total.
  const itemCount = useSearchValue(id, (result) => result.numTotalResults) ?? 0
  // Custom facets are added by hand to what `countFilters` returns. With a count of 0 and one
  // custom facet the sum is 1, which hides the buttons and the related hashtags. Without criteria
  // the value is undefined, which counts as unfiltered.
  const isFiltered = useSearchValue(
    id,
    ({ criteria }) => criteria && countFilters(criteria) + criteria.customFacets.length > 0,
  )
  // Must stay below the hooks, since React needs the same hooks in every render, with or without a
  // summary.
  if (!summary) return null

  const isFollowing = summary.isHashtagFollower
  // Hands over the summary as it is at the time of the press, so the share sheet need not load it.
  const share = () =>
    navigation.navigate('SocialShareBottomSheet', {
      type: 'hashtag',
      searchId: id,
      isMine: false,
      hashtagSummary: summary,
    })

  return (
    <>
      <View style={styles.block}>
        <View style={styles.heading}>
          <Text typography="h2" accessibilityRole="header" numberOfLines={1}>
            {t('hashtag:hash-prefix', { hashtag: summary.hashtagTitle })}
          </Text>
          <TaggedText
            text={t('search:stats-text', {
              followers: toCompactForm(summary.hashtagFollowersCount),
              items: toCompactForm(itemCount),
            })}
            typography="p3"
            color="mediumGray"
            looks={{ bold: { typography: 'h5', color: 'darkGray' } }}
          />
        </View>
        {!isFiltered && (
          <>
            <View style={styles.buttons}>
              <View style={styles.half}>
                <TextButton
                  kind={isFollowing ? 'textSubtle' : 'outlinedPrimary'}
                  size="small"
                  iconKind={isFollowing ? 'checkmark_outline_16' : undefined}
                  title={t(isFollowing ? 'public-profile:buttons.following' : 'public-profile:buttons.follow')}
                  onPress={() => setFollowing(!isFollowing)}
                />
              </View>
              <View style={styles.half}>
                <TextButton kind="filledGray" size="small" title={t('common:share')} onPress={share} />
              </View>
            </View>
            {summary.relatedHashtags.length > 0 && <RelatedHashtags hashtags={summary.relatedHashtags} />}
          </>
        )}
      </View>
      <Divider />
    </>
  )
}

function RelatedHashtags({ hashtags }: { hashtags: api.Hashtag[] }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()

  // Pushes instead of navigating, so that the new results lie over the current ones and going back
  // returns to the hashtag the user came from.
  function open(hashtag: string) {
    dispatch(hashtag_page_related_hashtag_tap.trackThunk({ hashtag }))
    navigation.push('SearchResult', toHashtagSearch(hashtag))
  }

  // Lays the tiles out in rows of two. Both places of a row are drawn even if the second has no
  // hashtag: five hashtags make rows of 2, 2 and 1, and the empty half beside the fifth keeps its
  // tile from stretching over the full width.
  return (
    <View style={styles.related}>
      <Text typography="h6">{t('common:related')}</Text>
      {splitArray(hashtags, 2).map((pair) => (
        <View key={pair[0]?.name} style={styles.tiles}>
          {[0, 1].map((place) => (
            <View key={place} style={styles.half}>
              {pair[place] && <HashtagTileComponent hashtag={pair[place]} onPress={open} />}
            </View>
          ))}
        </View>
      ))}
    </View>
  )
}

/**
 * `half` serves the buttons as well as the tiles: equal flex gives both places in a row the same
 * width, whatever the length of their text. The heading wraps, so a long title pushes the counts
 * onto a line of their own.
 */
const styles = StyleSheet.create({
  block: { gap: spacings.xxSmall, padding: spacings.xSmall, paddingTop: spacings.tiny },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: spacings.xSmall,
  },
  buttons: { flexDirection: 'row', gap: spacings.xxSmall },
  related: { gap: spacings.tiny },
  tiles: { flexDirection: 'row', gap: spacings.tiny },
  half: { flex: 1 },
})
