import { FlatList, type FlatListProps } from 'react-native'
import { CarouselGutterSpacer, useHorizontalPadding } from '@/design'
import { indexAsKey } from '@/util/lists'

/** A row that scrolls sideways, on the grid's margin and with its gutter between the entries. */
export function Carousel<Entry>({ contentContainerStyle, ...props }: FlatListProps<Entry>) {
  return (
    <FlatList
      horizontal
      showsHorizontalScrollIndicator={false}
      keyExtractor={indexAsKey}
      ItemSeparatorComponent={CarouselGutterSpacer}
      contentContainerStyle={[useHorizontalPadding(), contentContainerStyle]}
      {...props}
    />
  )
}
