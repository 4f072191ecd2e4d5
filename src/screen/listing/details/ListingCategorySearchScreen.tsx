/*
 * Searches the categories by name as the seller types and passes the tapped one to the same pick
 * function as the category list. The search runs on a client held in the store, which is prepared
 * here from the loaded categories if there is none yet.
 */
import { useEffect, useMemo, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { ListDivider, SearchBar, useHorizontalMargin } from '@/design'
import { itemIdAsKey } from '@/util/lists'
import { ListingPage } from '../form/ListingFrame'
import { prepareCategorySearchClient } from '../state/listingSlice'
import { Choice, NoMatch } from './choiceParts'
import { usePickCategory } from './ListingCategorySelectScreen'

export function ListingCategorySearchScreen() {
  const { t } = useTranslation()
  const [text, setText] = useState('')
  // Spaces at the ends don't count: " boots " searches for boots, and a field of spaces alone is
  // treated as empty, with neither results nor a no-match text.
  const keyword = text.trim()
  const results = useCategorySearch(keyword)
  // A result that has subcategories opens their level instead of going into the form.
  const { pick } = usePickCategory()

  return (
    <ListingPage>
      <SearchBar
        autoFocus
        value={text}
        placeholder={t('listing:category-search.placeholder')}
        style={useHorizontalMargin()}
        onChangeText={setText}
      />
      <FlatList
        data={results}
        keyExtractor={itemIdAsKey}
        renderItem={({ item }) => (
          <Choice
            name={item.name}
            description={item.parentNameChain}
            accessibilityLabel={`${item.name}, ${item.parentNameChainAccessibilityLabel}`}
            onPress={() => pick(item.id)}
          />
        )}
        keyboardShouldPersistTaps="handled"
        ItemSeparatorComponent={ListDivider}
        ListEmptyComponent={keyword ? <NoMatch text={t('listing:category-search.no-match')} /> : undefined}
      />
    </ListingPage>
  )
}

/**
 * The client stays in the listing state, so opening this screen again reuses it.
 */
function useCategorySearch(keyword: string) {
  const dispatch = useAppDispatch()
  const categories = useAppSelector((state) => state.entity.masterSet.itemCategories)
  const client = useAppSelector((state) => state.listing.categorySearchClient)

  // The index is built only once, so never from a list that hasn't arrived.
  useEffect(() => {
    // Waits for a list with entries; the effect runs again when the categories change, and does
    // nothing more once a client exists.
    if (!client && categories.length > 0) dispatch(prepareCategorySearchClient({ categories }))
  }, [dispatch, client, categories])

  // Each hit wraps its category in an item field, which is unwrapped for the list. Remembering the
  // result means that a render with the same trimmed keyword doesn't search again.
  return useMemo(() => (keyword && client ? client.search(keyword).map(({ item }) => item) : []), [client, keyword])
}
