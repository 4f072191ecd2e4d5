/*
 * Draws a list whose rows can be ticked in edit mode, with a toolbar below that acts on the ticked
 * ones. The edit state and the selection come from the caller; a press sends back a new selection,
 * which returns as a prop. Before anything is drawn, the selection is cut down to rows that still
 * exist, and both the rows and the toolbar use that reduced set.
 */
import { type ReactNode, useLayoutEffect } from 'react'
import { FlatList, type FlatListProps, StyleSheet } from 'react-native'
import { Checkbox, ListDivider, ListItem, PlatformPressable, testIDs } from '@/design'
import { BulkActionsToolbar, type BulkActionsToolbarProps } from './BulkActionsToolbar'
import { keepPresentKeys, toggleKey } from './selection'

interface Props<Item> extends BulkActionsToolbarProps, Partial<FlatListProps<Item>> {
  items: readonly Item[]
  /**
   * Serves both as the list's key and as the key in the selection, so it has to be unique and stay
   * the same for an item.
   */
  keyForItem: (item: Item) => string
  renderBodyContent: (item: Item) => ReactNode
  /** A press outside edit mode. */
  onPressItemDefault?: (item: Item) => void
}

export function BulkActions<Item>({
  items,
  keyForItem,
  renderBodyContent,
  isEditing,
  selectedItemIDs,
  setSelectedItemIDs,
  primaryButtonProps,
  secondaryButtonProps,
  ternaryButtonProps,
  testID,
  onPressItemDefault,
  ...props
}: Props<Item>) {
  const ids = testIDs.components.BulkActions(testID)
  // With 'a', 'b' and 'c' selected and 'b' gone from `items`, this is a new set of 'a' and 'c', so
  // the toolbar counts 2 already in this render.
  const selection = keepPresentKeys(selectedItemIDs, items.map(keyForItem))

  useLayoutEffect(() => {
    // Hands the reduced set back to the owner. In the next render nothing is missing,
    // `keepPresentKeys` returns the very same object, and the effect stops; a fresh set each time
    // would loop.
    if (selection !== selectedItemIDs) setSelectedItemIDs(selection)
  }, [selection, selectedItemIDs, setSelectedItemIDs])

  // A new function in each render, which makes the list redraw its rows when only the selection
  // changes. If it were memoised, the list would need `extraData`.
  function renderRow({ item }: { item: Item }) {
    const key = keyForItem(item)
    const isChecked = selection.has(key)
    return (
      <PlatformPressable
        accessibilityRole={isEditing ? 'checkbox' : 'none'}
        aria-checked={isEditing ? isChecked : undefined}
        testID={ids.row.ID}
        onPress={() => (isEditing ? setSelectedItemIDs(toggleKey(selection, key)) : onPressItemDefault?.(item))}
      >
        <ListItem
          startContent={isEditing ? <Checkbox checked={isChecked} /> : undefined}
          bodyContent={renderBodyContent(item)}
        />
      </PlatformPressable>
    )
  }

  return (
    <>
      <FlatList
        data={items}
        keyExtractor={keyForItem}
        renderItem={renderRow}
        ItemSeparatorComponent={ListDivider}
        contentContainerStyle={styles.content}
        testID={ids.list.ID}
        {...props}
      />
      <BulkActionsToolbar
        isEditing={isEditing}
        selectedItemIDs={selection}
        setSelectedItemIDs={setSelectedItemIDs}
        primaryButtonProps={primaryButtonProps}
        secondaryButtonProps={secondaryButtonProps}
        ternaryButtonProps={ternaryButtonProps}
      />
    </>
  )
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
})
