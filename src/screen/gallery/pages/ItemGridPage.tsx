/*
 * Puts the item grid through its states: full, failed, loading and empty. Each chip selects one of
 * the prepared lists in `FACES`, and the grid draws whichever is held in state. The page starts on
 * the loading state and moves to the full list once the sample items have been dispatched.
 * Scrolling the grid also drives the floating button, through the values of one shared hook.
 */
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import type { GridEntry } from '@/core/item/grid/gridRows'
import { ItemGrid } from '@/core/item/grid/ItemGrid'
import { useAppDispatch } from '@/core/store/hooks'
import { FloatingArea, useFloatingButtonScroll } from '@/core/ui/floating/FloatingArea'
import type { ShownList } from '@/core/ui/list/PagedListView'
import { useToast } from '@/core/ui/toast/useToast'
import { ActionChip, FloatingActionButton, SectionTitle, spacings, ZeroState } from '@/design'
import { arrayOfSize } from '@/util/lists'
import { addSampleItems, sampleItemId } from './sampleItems'

const ITEM_IDS = arrayOfSize(1000).map(sampleItemId)
/**
 * An entry that is not an item id: it brings its own key and element and stands among the items.
 */
const related = { key: 'related', element: <SectionTitle title="Related items" /> }

/**
 * Module constants, since the selected chip is found by comparing objects with `===`; lists
 * rebuilt on each render would never match. The failed page has items 0 to 3 of `ITEM_IDS`, the
 * title, then items 4 to 6. `satisfies` checks the shapes yet keeps the exact keys.
 */
const FACES = {
  '1,000 items': { rows: ITEM_IDS, status: 'loaded' },
  'Next page failed': {
    rows: [...ITEM_IDS.slice(0, 4), related, ...ITEM_IDS.slice(4, 7)],
    status: 'loaded',
    nextPageStatus: 'failed',
  },
  Loading: { rows: [], status: 'loading' },
  Failed: { rows: [], status: 'failed' },
  Empty: { rows: [], status: 'loaded' },
} satisfies Record<string, ShownList<GridEntry>>

export function ItemGridPage() {
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const { bounceValue, scrollProps } = useFloatingButtonScroll()
  const [face, setFace] = useState<ShownList<GridEntry>>(FACES.Loading)
  // Serves as both `refresh` and `loadMore`, so retrying from a failed state ends in the full
  // list. When that list is already shown, the state is set to the same object and does not
  // change.
  const showAll = () => setFace(FACES['1,000 items'])

  // The full list waits for the dispatch, so that the grid is not given a thousand ids before
  // their items were sent to the store.
  useEffect(() => {
    dispatch(addSampleItems(ITEM_IDS.length)).then(() => setFace(FACES['1,000 items']))
  }, [dispatch])

  return (
    <View style={styles.page}>
      <ScrollView horizontal style={styles.chips} contentContainerStyle={styles.chipRow}>
        {Object.entries(FACES).map(([title, props]) => (
          <ActionChip
            key={title}
            chipKind="choice"
            design={{ kind: 'labelOnly', label: title }}
            selected={props === face}
            onPress={() => setFace(props)}
          />
        ))}
      </ScrollView>
      <ItemGrid
        list={{ ...face, refresh: showAll, loadMore: showAll }}
        {...scrollProps}
        testID="gallery.grid"
        empty={<ZeroState headline="Nothing here yet" body="Items you find will stand here." />}
        onPressItem={(itemId, index) => showToast(`Pressed ${itemId} at ${index}`)}
      />
      <FloatingArea bounceValue={bounceValue}>
        <FloatingActionButton title="Filter" iconKind="filter_16" onPress={() => showToast('Nothing to filter here')} />
      </FloatingArea>
    </View>
  )
}

/**
 * A `ScrollView` grows and shrinks by default; turning both off keeps the chip row at its own
 * height and leaves the rest to the grid.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  chips: { flexGrow: 0, flexShrink: 0 },
  chipRow: { gap: spacings.tiny, paddingHorizontal: spacings.xSmall, paddingVertical: spacings.tiny },
})
