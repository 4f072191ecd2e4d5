/*
 * Lists the facts of an item as rows of title and value: category, brand, condition, size, custom
 * fields and, in some experiment variants, hashtags. The content message holds just ids for the
 * first four, which are resolved to names through the master data in the store. A fact that can't
 * be resolved gets no row, so the list shrinks instead of showing blanks. Category names are links
 * that start a search for that category.
 */
import { Fragment, type ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, StyleSheet, View } from 'react-native'
import { item_category_tap } from '@/core/item/itemEvents'
import { makeSelectItemDetails, useIsBulkyItem, useItemSelector } from '@/core/item/itemSelectors'
import {
  makeSelectItemBrandWithId,
  makeSelectItemCategoryHierarchyWithId,
  makeSelectItemConditionWithId,
  makeSelectItemSizeWithId,
} from '@/core/master/masterSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { InfoListItem, Link, ListDivider, spacings, Text } from '@/design'
import { api } from '@/schema/api'
import { customFieldRows } from './customFieldRows'
import { HashTagListItem } from './ItemDetailTags'

type Props = { content: api.ItemDetailItemDetailsContent }

/**
 * Looks up one master data entry by id. An id of 0 stands for a value that is not set, so it gives
 * undefined without a lookup: brandId 0 yields no brand row, while brandId 12 calls the selector
 * with { id: 12 }.
 */
const useMaster = <Value,>(makeSelector: () => (state: AppState, props: { id: number }) => Value, id: number) =>
  useMemoizedAppSelector(makeSelector, (state, select) => (id === 0 ? undefined : select(state, { id })))

export function ItemDetailOverview({ content }: Props) {
  const { t } = useTranslation()
  const categories = useMaster(makeSelectItemCategoryHierarchyWithId, content.categoryId)
  const brand = useMaster(makeSelectItemBrandWithId, content.brandId)
  const condition = useMaster(makeSelectItemConditionWithId, content.conditionId)
  const size = useMaster(makeSelectItemSizeWithId, content.sizeId)

  return (
    <View style={styles.overview}>
      {categories?.length ? (
        <Row title={t('item-detail:overview.category')}>
          <CategoryLinks categories={categories} itemId={content.itemId} />
        </Row>
      ) : null}
      {brand && <Row title={t('item-detail:overview.brand')}>{brand.name}</Row>}
      {condition && <Row title={t('item-detail:overview.condition')}>{condition.name}</Row>}
      {size && <Row title={t('item-detail:overview.size')}>{size.name}</Row>}
      <CustomItemFields content={content} />
      <HashTagListItem itemId={content.itemId} />
      <ListDivider style={styles.divider} />
    </View>
  )
}

function Row({ title, children }: { title: string; children: ReactNode }) {
  // React Native accepts bare strings just inside a Text, so a string is wrapped here. Elements
  // such as the category links bring their own Text and pass through as they are.
  const body = typeof children === 'string' ? <Text typography="p2">{children}</Text> : children
  return <InfoListItem kind="horizontal" verticalPaddingKind="small" title={title} body={body} />
}

function CustomItemFields({ content: { itemId, customItemFields } }: Props) {
  const detail = useItemSelector(makeSelectItemDetails, itemId)
  const isBulky = useIsBulkyItem(itemId)
  // The position serves as key because field names come from the backend and nothing here ensures
  // that they are unique. The rows hold no state, so a changed order does no harm.
  return customFieldRows(customItemFields, detail, isBulky).map(({ name, value }, index) => (
    <Row key={index} title={name}>
      {value}
    </Row>
  ))
}

function CategoryLinks({ categories, itemId }: { categories: api.ItemCategory[]; itemId: string }) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()

  // Shared by the links and the accessibility actions. The latter find the category by its name,
  // and that lookup can come back empty, which is why undefined is accepted and ignored.
  function search(category: api.ItemCategory | undefined) {
    if (!category) return
    dispatch(item_category_tap.trackThunk({ itemId, categoryId: String(category.id) }))
    // The criteria take the numeric id in a list, whereas the tracking event above wants it as a
    // string. With push, a category search opens on top of whatever search is already in the
    // stack.
    navigation.push('SearchResult', {
      criteria: new api.SearchCriteria({ categoryId: [category.id] }),
      searchType: api.TrackRequest.SearchType.SEARCH_CATEGORY,
    })
  }

  return (
    // A phone's screen reader meets one element with an action for each category; a browser's reaches the links.
    <Text
      typography="p2"
      accessible={Platform.OS !== 'web'}
      accessibilityActions={categories.map(({ name }) => ({ name, label: name }))}
      onAccessibilityAction={({ nativeEvent }) =>
        search(categories.find(({ name }) => name === nativeEvent.actionName))
      }
    >
      {categories.map((category, index) => (
        <Fragment key={category.id}>
          {index > 0 && ', '}
          <Link typography="none" onPress={() => search(category)}>
            {category.name}
          </Link>
        </Fragment>
      ))}
    </Text>
  )
}

const styles = StyleSheet.create({
  overview: { paddingTop: spacings.tiny },
  divider: { marginTop: spacings.tiny },
})
