/*
 * Walks the seller down the category tree, one screen per level, and writes the chosen category
 * into the form. The top level also offers a search entry and suggestions based on the item's
 * name, above the categories to browse. A tap on a browsed category either opens its subcategories
 * or applies it, while a suggestion is applied directly. Both ways of applying share one function
 * and differ in the event they track.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, SectionList, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { TrackEvent } from '@/core/analytics/createTrackEvent'
import { getCategorySuggestion } from '@/core/api/endpoints/suggest'
import { useListingContext } from '@/core/listing/listingContext'
import { findByIds, hierarchyOf } from '@/core/master/masterSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import {
  animateNextLayout,
  colors,
  Icon,
  ListDivider,
  PlatformPressable,
  SEARCH_BAR_OFFSET,
  SectionTitle,
  spacings,
  Text,
  TextButton,
  useIsAccessibilityFontScale,
} from '@/design'
import type { api } from '@/schema/api'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { useListingForm } from '../hooks/useListingForm'
import { sell_category_list_tap, sell_category_suggested_list_tap } from '../listingEvents'
import { updateCategory } from '../state/listingSlice'
import { Choice, ListingDetailEditLargeTitle } from './choiceParts'

/**
 * Number of suggestions shown while the section is collapsed.
 */
const FIRST_SUGGESTIONS = 3

/**
 * Carries the kind with each category, because the list draws and keys its rows by item, and the
 * same category can be in both sections.
 */
type Entry = { kind: 'suggest' | 'browse'; category: api.ItemCategory }

const useCategories = () => useAppSelector((state) => state.entity.masterSet.itemCategories)

/**
 * The hook comes first in the condition so that it is called on every platform; after the platform
 * check it would be skipped on some. Headers don't stick with accessibility font sizes.
 */
const useStickySectionHeadersEnabled = () => !useIsAccessibilityFontScale() && Platform.OS === 'ios'

export function ListingCategorySelectScreen() {
  const { t } = useTranslation()
  // The screen can be opened without parameters, and 0 then stands for the top level: categories
  // with parentId 0 are listed.
  const { parentCategoryId = 0 } = useAppRouteParams('ListingCategorySelect') ?? {}
  const categories = useCategories()
  // Left undefined at the top level, which is how the rest of the screen recognises it: no parent
  // means that suggestions and the search entry are wanted.
  const [parent] = findByIds(categories, [parentCategoryId])
  // The filter makes a new array, so the sort further down, which works in place, doesn't reorder
  // the list in the store.
  const level = categories.filter(({ parentId }) => parentId === parentCategoryId)
  const suggested = findByIds(categories, useSuggestedIds(!parent))
  const [isExpanded, setIsExpanded] = useState(false)

  const sectionOf = (kind: Entry['kind'], list: api.ItemCategory[]) => ({
    key: kind,
    data: list.map((category): Entry => ({ kind, category })),
  })
  // Both sections are present at each level. Below the top the first is empty, and renderTitle
  // then gives neither a title.
  const sections = [
    sectionOf('suggest', isExpanded ? suggested : suggested.slice(0, FIRST_SUGGESTIONS)),
    sectionOf(
      'browse',
      level.sort((a, b) => a.displayOrder - b.displayOrder),
    ),
  ]

  // The animation has to be requested before the state change whose layout it should cover.
  function toggle() {
    animateNextLayout()
    setIsExpanded(!isExpanded)
  }

  // Titles exist to tell the two sections apart, so without suggestions the browse section needs
  // none either.
  function renderTitle(kind: string | undefined) {
    if (suggested.length === 0) return null
    if (kind === 'browse') return <SectionTitle title={t('listing:browse-and-select')} textProps={TITLE} />
    const more = t(isExpanded ? 'common:view-less' : 'common:view-more')
    // With three suggestions or fewer there is nothing to expand; from the fourth on the button
    // appears.
    const option = suggested.length > FIRST_SUGGESTIONS && (
      <TextButton kind="text" size="small" omitPadding title={more} onPress={toggle} />
    )
    return <SectionTitle title={t('listing:suggested-categories')} textProps={TITLE} option={option} />
  }

  // The key combines kind and id, so category 12 in both sections gives suggest-12 and browse-12
  // rather than a duplicate.
  return (
    <SectionList
      sections={sections}
      keyExtractor={({ kind, category }) => `${kind}-${category.id}`}
      renderItem={({ item: { kind, category } }) =>
        kind === 'suggest' ? <CategorySuggestion categoryId={category.id} /> : <Category value={category} />
      }
      renderSectionHeader={({ section }) => renderTitle(section.key)}
      stickySectionHeadersEnabled={useStickySectionHeadersEnabled()}
      initialNumToRender={24}
      ListHeaderComponent={<Header parent={parent} />}
      ItemSeparatorComponent={ListDivider}
      contentContainerStyle={{ paddingBottom: useSafeAreaInsets().bottom }}
    />
  )
}

/**
 * Asks for suggestions again when the item's name changes. The hook is called on lower levels too,
 * as hooks must be, and the flag keeps it from sending a request there.
 */
function useSuggestedIds(isWanted: boolean) {
  const name = useListingForm((form) => form.sellItem.name)
  const [ids, setIds] = useState<number[]>([])
  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      if (!isWanted) return
      dispatchWAC(getCategorySuggestion({ name })).then((result) => {
        // A failed request leaves the ids as they were, at first an empty list, so the screen
        // works without suggestions.
        if (getCategorySuggestion.fulfilled.match(result)) setIds(result.payload.categoryIds)
      })
    },
    [isWanted, name],
  )
  // Also hides ids fetched while they were wanted, for example before the category list had
  // arrived and the parent could be found.
  return isWanted ? ids : []
}

/**
 * Below the top level the parent's name is shown in the subtitle, and the search entry is left
 * out. The entry merely looks like a search field; typing happens on the screen it opens.
 */
function Header({ parent }: { parent?: api.ItemCategory }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const subtitle = parent && (
    <>
      {t('listing:listing-in')}
      <Text typography="h5">{parent.name}</Text>
    </>
  )
  return (
    <>
      <ListingDetailEditLargeTitle title={t('listing:category-title')} subtitle={subtitle} />
      {!parent && (
        <PlatformPressable style={styles.search} onPress={() => navigation.push('ListingCategorySearch')}>
          <Icon kind="search_24" />
          <Text typography="p2" color="mediumGray" numberOfLines={1} style={styles.searchText}>
            {t('listing:category-search.placeholder')}
          </Text>
        </PlatformPressable>
      )}
    </>
  )
}

/**
 * Returns the last step of a choice. The form is updated before the event is sent and the details
 * open, so both follow the new category.
 */
function useApplyCategory(event: TrackEvent<string>) {
  const dispatch = useAppDispatch()
  const toForm = useHandleListingNavigation()
  const { id } = useListingContext()
  return (categoryId: number) => {
    dispatch(updateCategory({ id, categoryId }))
    dispatch(event.trackThunk(id))
    toForm.navigate('details')
  }
}

/** A category with subcategories opens their level; any other goes into the form. */
export function usePickCategory() {
  const navigation = useAppNavigation()
  const categories = useCategories()
  const apply = useApplyCategory(sell_category_list_tap)
  // Goes through the category list on each call, as categories know their parent but not their
  // children.
  const hasChildren = (id: number) => categories.some(({ parentId }) => parentId === id)
  // Uses push because the next level is the same route with another parent: each level gets its
  // own screen, and back goes up by one.
  const pick = (id: number) =>
    hasChildren(id) ? navigation.push('ListingCategorySelect', { parentCategoryId: id }) : apply(id)
  return { hasChildren, pick }
}

/**
 * The arrow uses the same check as the tap, so it marks exactly the rows that lead to another
 * level.
 */
function Category({ value: { id, name } }: { value: api.ItemCategory }) {
  const { hasChildren, pick } = usePickCategory()
  const arrow = hasChildren(id) && <Icon kind="right_24" color={colors.lightGray} style={styles.arrow} />
  return <Choice name={name} end={arrow} onPress={() => pick(id)} />
}

function CategorySuggestion({ categoryId }: { categoryId: number }) {
  const apply = useApplyCategory(sell_category_suggested_list_tap)
  // The hierarchy runs from the top down to the category itself. For Women, Shoes, Boots the pop
  // takes Boots as the name, the description is "Women > Shoes" and the label "Boots, Women
  // Shoes". The map gives a new array, so the pop changes nothing else.
  const parents = hierarchyOf(useCategories(), categoryId).map(({ name }) => name)
  const name = parents.pop() ?? ''
  return (
    <Choice
      isSuggested
      name={name}
      description={parents.join(' > ')}
      accessibilityLabel={`${name}, ${parents.join(' ')}`}
      onPress={() => apply(categoryId)}
    />
  )
}

/**
 * Kept outside the components so that both titles share one object; as const keeps h5 a literal
 * type instead of a plain string.
 */
const TITLE = { typography: 'h5' } as const

/**
 * A radius of half the minimum height rounds the ends of the search entry fully at that height.
 */
const styles = StyleSheet.create({
  search: {
    minHeight: SEARCH_BAR_OFFSET,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.tiny,
    marginVertical: spacings.tiny,
    marginHorizontal: spacings.xSmall,
    paddingHorizontal: spacings.xSmall,
    borderRadius: SEARCH_BAR_OFFSET / 2,
    backgroundColor: colors.paperWhite,
  },
  searchText: { flex: 1 },
  arrow: { marginEnd: -spacings.tiny, marginVertical: -1 },
})
