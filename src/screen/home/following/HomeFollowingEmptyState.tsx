/*
 * Fills the Following tab when its list has no items. The followings decide between three
 * outcomes: nothing while they load, an introduction in three lines when the user follows nobody,
 * and otherwise a shorter text. Both texts share one button handler, which records the tap and
 * leads the user to a search.
 */
import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { faceOf } from '@/core/store/pagedList'
import { ListZeroState } from '@/design'
import followArt from '@/design/art/follow-people.svg'
import bellArt from '@/design/art/spot-bell.svg'
import personArt from '@/design/art/spot-person.svg'
import tagArt from '@/design/art/spot-tag.svg'
import type { FollowList } from '@/screen/follow/followSlice'
import { zero_state_following_views_search_tap } from '../homeEvents'

export function HomeFollowingEmptyState({ followings }: { followings: FollowList }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const params = useAppRouteParams('Following')

  // The route may carry a callback that focuses the search bar; without it the ForYou screen of
  // Home is opened instead. The tap is tracked before either.
  function onPress() {
    dispatch(zero_state_following_views_search_tap.trackThunk())
    if (params?.focusSearchBar) params.focusSearchBar()
    else navigation.navigate('Home', { screen: 'ForYou' })
  }

  // Choosing a text this early could show one and then swap it for the other when the followings
  // arrive.
  if (faceOf(followings) === 'loading') return null
  // Also when the followings failed to load: this text is true either way.
  if (faceOf(followings) !== 'empty') {
    return (
      <ListZeroState
        art={followArt}
        headline={t('home:following-empty-no-item.headline')}
        body={t('home:following-empty-no-item.body')}
        ctaButtonProps={{ title: t('home:following-empty-no-item.cta'), onPress }}
      />
    )
  }
  return (
    <ListZeroState
      art={followArt}
      headline={t('home:following-empty.headline')}
      body={[
        { art: tagArt, text: t('home:following-empty.body1') },
        { art: personArt, text: t('home:following-empty.body2') },
        { art: bellArt, text: t('home:following-empty.body3') },
      ]}
      ctaButtonProps={{ title: t('home:following-empty.cta'), onPress }}
    />
  )
}
