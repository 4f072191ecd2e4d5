import { useTranslation } from 'react-i18next'
import { selectItemStatusFilter, setMyLikesItemStatusFilter } from '@/core/item/myLikesSlice'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { BottomSheetOptionsList } from '@/core/ui/sheet/BottomSheetOptionsList'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { api } from '@/schema/api'

const { ItemStatus } = api.MyLikesRequest

export function MyLikesFilterBottomSheet() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { instanceId } = useAppRouteParams('MyLikesFilterBottomSheet')
  const filter = useAppSelector((state) => selectItemStatusFilter(state, instanceId))

  const options = [
    { label: t('likes:all'), value: ItemStatus.ALL },
    { label: t('likes:on-sale'), value: ItemStatus.ON_SALE },
    { label: t('likes:sold-out'), value: ItemStatus.SOLD_OUT },
  ]

  function choose(itemStatusFilter: api.MyLikesRequest.ItemStatus) {
    dispatch(setMyLikesItemStatusFilter({ instanceId, itemStatusFilter }))
    navigation.goBack()
  }

  return (
    <BottomSheetScreen title={t('common:filter')} dynamicContentHeight>
      <BottomSheetOptionsList options={options} value={filter} onChange={choose} />
    </BottomSheetScreen>
  )
}
