import { useTranslation } from 'react-i18next'
import { ItemTile, type ItemTileProps } from '@/core/item/tile/ItemTile'
import { useLikeUnlike } from '@/core/item/useLikeUnlike'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { colors, IconButton } from '@/design'
import { api } from '@/schema/api'
import { home_item_tap } from '@/screen/home/homeEvents'
import { home_my_likes_unlike_tap, my_likes_item_tap, my_likes_unlike_tap } from './likesEvents'

type Props = ItemTileProps & { itemIds: string[]; isHomeTab: boolean; hasTileJustLeft: () => boolean }

export function MyLikeItemTile({ itemIds, isHomeTab, hasTileJustLeft, ...tileProps }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { unlikeItem } = useLikeUnlike()
  const { itemId } = tileProps

  function open() {
    if (isHomeTab) dispatch(home_item_tap.trackThunk({ itemId, tab: api.HomeTab.MY_LIKES }))
    const additionalSources = [isHomeTab ? 'Home' : 'Favorites', 'MyLikes']
    navigation.push('ItemDetail', { itemId, source: { numberOfPreviousScreensToTrack: 2, itemIds, additionalSources } })
    dispatch(my_likes_item_tap.trackThunk({ itemId }))
  }

  function unlike() {
    if (hasTileJustLeft()) return
    if (isHomeTab) dispatch(home_my_likes_unlike_tap.trackThunk({ itemId }))
    dispatch(my_likes_unlike_tap.trackThunk({ itemId }))
    unlikeItem(itemId)
  }

  return (
    <ItemTile
      {...tileProps}
      cornerButton={
        <IconButton
          type={{ name: 'withBackground', style: 'filledGray', size: 'small' }}
          iconKind="like_filled_16"
          iconColor={colors.primary}
          accessibilityLabel={t('accessibility:unlike-item')}
          onPress={unlike}
        />
      }
      accessibilityActions={[{ name: 'unlike', label: t('accessibility:unlike') }]}
      onAccessibilityAction={({ nativeEvent: { actionName } }) => {
        if (actionName === 'unlike') unlike()
        if (actionName === 'activate') open()
      }}
      onPress={open}
    />
  )
}
