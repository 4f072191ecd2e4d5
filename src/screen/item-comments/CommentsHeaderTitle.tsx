import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { Image, Pressable, spacings, Text } from '@/design'
import { truncate } from '@/util/text'

// The header has a fixed height.
const oneLine = { numberOfLines: 1, allowFontScaling: false }

export function CommentsHeaderTitle({ itemId }: { itemId: string }) {
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const item = useAppSelector((state) => state.entity.items[itemId])
  if (!item) return null

  return (
    <Pressable accessibilityRole="button" style={styles.card} onPress={() => navigation.push('ItemDetail', { itemId })}>
      <Image source={{ uri: item.photoUrl }} urlTemplate="thumbnail" style={styles.photo} />
      <View style={styles.texts}>
        <Text typography="h4" {...oneLine}>
          {truncate({ length: 30 }, item.name)}
        </Text>
        <Text typography="p3" {...oneLine}>
          {formatCurrency(item.price)}
        </Text>
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
  photo: { width: 45, height: 45, borderRadius: 2 },
  texts: { flexShrink: 1 },
})
