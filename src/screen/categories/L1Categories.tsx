import { useCallback, useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { getHomeBrowse } from '@/core/api/endpoints/home'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { makeSelectItemCategoryWithId } from '@/core/master/masterSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { failureOf, type Loadable } from '@/core/store/loadable'
import { useLatestDispatch } from '@/core/store/useLatestDispatch'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { animateNextLayout, Divider, IconButton, spacings, Text, TextButton, useGrids } from '@/design'
import { api } from '@/schema/api'
import { home_browse_l1_category_tap, home_browse_l1_category_view } from '@/screen/home/homeEvents'
import { useOpenHomeSearch } from '@/screen/home/hooks/useOpenHomeSearch'
import { CategoryCard } from './CategoryCard'
import { CategoryRow } from './CategoryRow'

const { EXPERIMENT } = BaseExperimentVariant

export function L1Categories() {
  const { parentId } = useAppRouteParams('L1Categories')
  const parent = useCategory(parentId)
  const subcategories = useSubcategories(parentId)
  const variant = useExperiment('app-home-browse-one-category')
  const { margin, gutter } = useGrids()

  if (!parent) return null
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <L1CategoriesHeader category={parent} />
      <LoadableView loadable={subcategories}>
        {(entries) => (
          <View style={variant < EXPERIMENT && [styles.cards, { gap: gutter, paddingStart: margin }]}>
            {entries.map((entry) => (
              <L1CategoryItem key={entry.categoryId} entry={entry} variant={variant} />
            ))}
          </View>
        )}
      </LoadableView>
    </ScrollView>
  )
}

const useCategory = (id: number) =>
  useMemoizedAppSelector(makeSelectItemCategoryWithId, (state, select) => select(state, { id }))

function useSubcategories(parentId: number) {
  const dispatch = useAppDispatch()
  const dispatchLatest = useLatestDispatch()
  const [entries, setEntries] = useState<Loadable<api.HomeBrowseCategory[]>>({ status: 'loading' })

  const refresh = useCallback(async () => {
    setEntries({ status: 'loading' })
    const outcome = await dispatchLatest(getHomeBrowse(parentId))
    if (getHomeBrowse.fulfilled.match(outcome)) setEntries({ status: 'loaded', data: outcome.payload.categories })
    else if (!outcome.meta.aborted) setEntries({ status: 'failed', failure: failureOf(outcome) })
  }, [dispatchLatest, parentId])

  useEffect(() => {
    dispatch(home_browse_l1_category_view.trackThunk({ categoryId: String(parentId) }))
    refresh()
  }, [dispatch, parentId, refresh])

  return { ...entries, refresh }
}

function useOpenSearch(categoryId: number) {
  const openSearch = useOpenHomeSearch()
  return () => openSearch(new api.SearchCriteria({ categoryId: [categoryId] }))
}

function L1CategoriesHeader({ category }: { category: api.ItemCategory }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const openSearch = useOpenSearch(category.id)

  function goBack() {
    animateNextLayout()
    navigation.goBack()
  }

  return (
    <View style={styles.header}>
      <IconButton
        type={{ name: 'iconOnly' }}
        iconKind="left_24"
        accessibilityLabel={t('accessibility:back')}
        onPress={goBack}
      />
      <Text typography="h3" accessibilityRole="header" style={styles.title}>
        {category.name}
      </Text>
      <TextButton kind="text" size="small" omitPadding title={t('common:see-all')} onPress={openSearch} />
    </View>
  )
}

function L1CategoryItem({
  entry: { categoryId, thumbnailUrls },
  variant,
}: {
  entry: api.HomeBrowseCategory
  variant: number
}) {
  const dispatch = useAppDispatch()
  const category = useCategory(categoryId)
  const openSearch = useOpenSearch(categoryId)

  function open() {
    dispatch(home_browse_l1_category_tap.trackThunk({ categoryId: String(categoryId) }))
    openSearch()
  }

  if (!category) return null
  if (variant < EXPERIMENT) return <CategoryCard name={category.name} thumbnailUrls={thumbnailUrls} onPress={open} />
  return (
    <>
      <CategoryRow
        isCompact
        name={category.name}
        pictureUrl={variant === EXPERIMENT ? thumbnailUrls[0] : undefined}
        onPress={open}
      />
      <Divider />
    </>
  )
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.tiny,
    padding: spacings.xSmall,
    paddingStart: spacings.tiny,
  },
  title: { flex: 1 },
  cards: { flexDirection: 'row', flexWrap: 'wrap', paddingBottom: spacings.standard },
})
