import { useTranslation } from 'react-i18next'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { ListZeroState } from '@/design'
import likesArt from '@/design/art/likes-empty.svg'
import clockArt from '@/design/art/spot-clock.svg'
import heartArt from '@/design/art/spot-heart.svg'
import priceDropArt from '@/design/art/spot-price-drop.svg'
import { zero_state_my_likes_search_tap } from './likesEvents'

export function ListEmptyComponent({ isFiltered }: { isFiltered: boolean }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const params = useAppRouteParams('MyLikes')

  function startBrowsing() {
    dispatch(zero_state_my_likes_search_tap.trackThunk())
    params?.focusSearchBar?.()
  }

  if (isFiltered) return <ListZeroState art={likesArt} headline={t('common:nothing-here')} />
  return (
    <ListZeroState
      art={likesArt}
      headline={t('likes:zero-state.headline')}
      body={[
        { art: heartArt, text: t('likes:zero-state.body1') },
        { art: clockArt, text: t('likes:zero-state.body2') },
        { art: priceDropArt, text: t('likes:zero-state.body3') },
      ]}
      ctaButtonProps={{ title: t('likes:start-browsing'), onPress: startBrowsing }}
    />
  )
}
