import { useCallback, useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { diffUpdateMasterSet } from '@/core/master/masterOperations'
import { makeSelectItemCategoriesWithParentId } from '@/core/master/masterSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { ListPlaceholder } from '@/core/ui/list/ListPlaceholder'
import { animateNextLayout, ErrorScreenOverlay, ListDivider } from '@/design'
import { home_browse_l0_category_tap } from '@/screen/home/homeEvents'
import { itemIdAsKey } from '@/util/lists'
import { CategoryRow } from './CategoryRow'

export function L0Categories() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const isCompact = useExperiment('app-home-browse-zero-category') === BaseExperimentVariant.EXPERIMENT
  const categories = useMemoizedAppSelector(makeSelectItemCategoriesWithParentId, (state, select) =>
    select(state, { parentId: 0 }),
  )

  function open(parentId: number) {
    dispatch(home_browse_l0_category_tap.trackThunk({ categoryId: String(parentId) }))
    animateNextLayout()
    navigation.navigate('L1Categories', { parentId })
  }

  if (categories.length === 0) return <MissingCategories />
  return (
    <FlatList
      data={[...categories].sort((a, b) => a.displayOrder - b.displayOrder)}
      keyExtractor={itemIdAsKey}
      ItemSeparatorComponent={ListDivider}
      renderItem={({ item }) => (
        <CategoryRow
          name={item.name}
          pictureUrl={item.thumbnailUrl}
          isCompact={isCompact}
          onPress={() => open(item.id)}
        />
      )}
    />
  )
}

/** After a first start without a connection the phone holds no categories yet. */
function MissingCategories() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const [isLoading, setIsLoading] = useState(true)

  const load = useCallback(async () => {
    setIsLoading(true)
    await dispatch(diffUpdateMasterSet())
    setIsLoading(false)
  }, [dispatch])
  useEffect(() => void load(), [load])

  return isLoading ? (
    <ListPlaceholder />
  ) : (
    <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: load }} />
  )
}
