/*
 * Renders choices as divided rows in a bottom sheet list, with settings shared by the lists built
 * on it; the caller's footer and end-reached handler are passed through.
 */
import { useFocusEffect } from '@react-navigation/native'
import type { FlatListProps } from 'react-native'
import { BottomSheetFlatList } from '@/core/ui/sheet/BottomSheetFlatList'
import { ListDivider } from '@/design'
import { ChoiceRow, type ChoiceRowProps } from './ChoiceRow'

/**
 * The key identifies the row to the list and is taken out before the spread, since React doesn't
 * pass key on as a prop.
 */
export type Choice = ChoiceRowProps & { key: string }

type Props = { choices: Choice[] } & Pick<FlatListProps<Choice>, 'ListFooterComponent' | 'onEndReached'>

export function ChoiceList({ choices, ...props }: Props) {
  return (
    <BottomSheetFlatList<Choice>
      data={choices}
      renderItem={({ item: { key: _, ...choice } }) => <ChoiceRow {...choice} />}
      ItemSeparatorComponent={ListDivider}
      initialNumToRender={14}
      onEndReachedThreshold={2}
      focusHook={useFocusEffect}
      noTopPadding
      {...props}
    />
  )
}
