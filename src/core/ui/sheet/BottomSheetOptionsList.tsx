/*
 * Shows a list of options in a sheet, one pressable row each, and marks the row whose value equals
 * the current one. It keeps no state: a press hands the value to `onChange`, and the mark moves
 * when the caller passes the new `value` back.
 */
import { StyleSheet } from 'react-native'
import { colors, Icon, ListDivider, PlatformPressable, spacings, Text, testIDs } from '@/design'
import { BottomSheetFlatList } from './BottomSheetFlatList'

interface BottomSheetOption<Value> {
  label: string
  value: Value
}

interface Props<Value> {
  options: readonly BottomSheetOption<Value>[]
  /**
   * Compared with `===`, so an object must be the very one in `options` to be marked. With
   * `undefined`, no row is marked unless an option itself has that value.
   */
  value: Value | undefined
  /**
   * Falls back to the label, so labels must be unique unless this is given.
   */
  keyExtractor?: (option: BottomSheetOption<Value>) => string
  testID?: string
  /** Also called for the row that is already chosen. */
  onChange: (value: Value) => void
}

export function BottomSheetOptionsList<Value>({
  options,
  value,
  keyExtractor = (option) => option.label,
  testID,
  onChange,
}: Props<Value>) {
  // `extraData` makes the list draw its rows again when only the choice changes and `data` stays
  // the same.
  return (
    <BottomSheetFlatList<BottomSheetOption<Value>>
      data={options}
      extraData={value}
      keyExtractor={keyExtractor}
      ItemSeparatorComponent={ListDivider}
      renderItem={({ item }) => (
        <PlatformPressable
          accessibilityState={{ selected: item.value === value }}
          testID={testIDs.components.BottomSheetOptionsList(testID).option.ID}
          style={styles.row}
          onPress={() => onChange(item.value)}
        >
          <Text typography="p2" numberOfLines={1} style={styles.label}>
            {item.label}
          </Text>
          {item.value === value && <Icon kind="checkmark_24" color={colors.primary} style={styles.check} />}
        </PlatformPressable>
      )}
    />
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: spacings.xSmall },
  label: { flexShrink: 1 },
  // The mark is taller than a line of text and must not make its row grow.
  check: { marginStart: spacings.tiny, marginVertical: -1 },
})
