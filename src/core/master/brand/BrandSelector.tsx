/*
 * Shows a searchable brand list that switches between browsing rows and search results. The index
 * comes from the store already divided into sections; the bare brands are taken back out of it for
 * the search and for resolving suggested ids. The brandRows helpers build the rows, BrandRowView
 * draws them, and a letter from the side bar becomes a scroll position. The selection belongs to
 * the caller and returns through the props.
 */
import { FlashList, type FlashListRef } from '@shopify/flash-list'
import { useMemo, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppSelector } from '@/core/store/hooks'
import { ListCell } from '@/core/ui/list/ListCell'
import { keyboardGoesOnDrag, ListDivider, SearchBar, spacings, Text, testIDs } from '@/design'
import type { api } from '@/schema/api'
import { BrandRowView } from './BrandRowView'
import {
  type BrandRow,
  type BrandSelection,
  browsingRows,
  findSectionHeader,
  keyExtractor,
  searchRows,
} from './brandRows'
import { LetterBar } from './LetterBar'
import { useSearchBrands } from './useSearchBrands'

interface Props {
  /** Given, even empty: several brands can be chosen, and the caller toggles them. */
  selectedBrands?: readonly api.ItemBrand[]
  suggestedBrandIds?: readonly number[]
  showIndex?: boolean
  showRequestBrand?: boolean
  testID?: string
  onSelect: (selection: BrandSelection) => void
}

export function BrandSelector({
  selectedBrands,
  suggestedBrandIds,
  showIndex = false,
  showRequestBrand = false,
  testID,
  onSelect,
}: Props) {
  const { t } = useTranslation()
  const list = useRef<FlashListRef<BrandRow>>(null)
  const index = useAppSelector((state) => state.brandSelector.indexedItems)
  // Headers become empty arrays, which flatMap drops. A new array on each render would also
  // rebuild the browsing rows each time.
  const brands = useMemo(() => index.flatMap((row) => (row.kind === 'brand' ? row.brand : [])), [index])
  const { keyword, setKeyword, results, isLoading, isSearching } = useSearchBrands(brands)

  const browsing = useMemo(() => {
    // The Set removes repeated ids, which would give two rows the same key, and an id without a
    // brand in the index disappears. With ids 3, 3 and 9 and no brand 9, one row remains. A
    // missing prop gives an empty Set.
    const suggested = [...new Set(suggestedBrandIds)].flatMap((id) => brands.find((brand) => brand.id === id) ?? [])
    return browsingRows(selectedBrands ?? [], suggested, showIndex ? index : [])
  }, [selectedBrands, suggestedBrandIds, brands, showIndex, index])
  // A request is for a single choice only. It also waits for loading to end, because searchRows
  // judges whether a brand exists by the results it has at that moment.
  const canRequest = showRequestBrand && !selectedBrands && !isLoading
  // An undefined name falls back to the empty default in searchRows, which adds no request row.
  const rows = isSearching ? searchRows(results, canRequest ? keyword : undefined) : browsing

  // Needs the browsing rows, whose order the header search relies on. Results have no headers, so
  // the letter bar is shown only while no search is on.
  function jumpTo(letter: string) {
    const header = findSectionHeader(rows, letter)
    if (header !== undefined) void list.current?.scrollToIndex({ index: header, animated: false })
  }

  return (
    <View style={styles.fill}>
      <SearchBar
        value={keyword}
        placeholder={t('brand-select:search-brands')}
        style={styles.search}
        onChangeText={setKeyword}
      />
      <View style={styles.fill}>
        <FlashList
          CellRendererComponent={ListCell}
          // Results begin at the top, wherever the index was scrolled to.
          key={isSearching ? 'results' : 'index'}
          ref={list}
          data={rows}
          keyExtractor={keyExtractor}
          getItemType={(row) => row.kind}
          renderItem={({ item }) => (
            <BrandRowView
              row={item}
              keyword={keyword}
              selectedBrands={selectedBrands}
              testID={testIDs.components.BrandSelector(testID).brand.ID}
              onSelect={onSelect}
            />
          )}
          ItemSeparatorComponent={ItemSeparatorComponent}
          ListEmptyComponent={isLoading ? null : NoMatch}
          maintainVisibleContentPosition={{ disabled: isSearching }}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode={keyboardGoesOnDrag}
        />
        {showIndex && !isSearching && brands.length > 0 && <LetterBar onLetter={jumpTo} />}
      </View>
    </View>
  )
}

const DIVIDED_KINDS = ['brand', 'suggestion', 'request-brand']

/**
 * The row above the gap decides: headers, the "any" row and chosen brands have no divider beneath
 * them.
 */
const ItemSeparatorComponent = ({ leadingItem }: { leadingItem: BrandRow }) =>
  DIVIDED_KINDS.includes(leadingItem.kind) && (
    <View style={styles.clearOfLetterBar}>
      <ListDivider />
    </View>
  )

function NoMatch() {
  const { t } = useTranslation()
  return (
    <Text typography="p2" color="mediumGray" style={styles.noMatch}>
      {t('brand-select:no-match')}
    </Text>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  search: { marginHorizontal: spacings.xSmall },
  clearOfLetterBar: { marginEnd: spacings.medium },
  noMatch: { padding: spacings.medium, textAlign: 'center' },
})
