// What the grid's scrolling is measured against: the same list with nothing in a tile but a picture and a price.
import { FlashList } from '@shopify/flash-list'
import { registerRootComponent } from 'expo'
import { Image } from 'expo-image'
import { Text, View } from 'react-native'

const ROWS = Array.from({ length: 334 }, (_, row) => [0, 1, 2].map((column) => 3 * row + column))
const photoOf = (item: number) => `${globalThis.LOCAL_BACKEND_ORIGIN}/img/photo/1f4f7/plain/0/front.webp?item=${item}`

const renderRow = ({ item: row }: { item: number[] }) => (
  <View style={{ flexDirection: 'row', height: 129 }}>
    {row.map((item) => (
      <View key={item % 3} style={{ flex: 1 }}>
        <Image source={photoOf(item)} recyclingKey={String(item)} style={{ width: 128, height: 128 }} />
        <Text style={{ position: 'absolute', bottom: 4 }}>${item}</Text>
      </View>
    ))}
  </View>
)

registerRootComponent(() => (
  <View testID="app" style={{ flex: 1 }}>
    <FlashList testID="gallery.grid" data={ROWS} renderItem={renderRow} />
  </View>
))
