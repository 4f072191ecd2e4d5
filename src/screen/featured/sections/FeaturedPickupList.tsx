import { StyleSheet } from 'react-native'
import { fromAPIButton, Image, ListDivider, ListItem, Stack, spacings, Text, TextButton } from '@/design'
import type { api } from '@/schema/api'
import { indexAsKey } from '@/util/lists'
import { useOpenSearch } from './useOpenSearch'

type Props = { content: api.HomePickupListContent; trackItemTap: () => void }

export function FeaturedPickupList({ content, trackItemTap }: Props) {
  const openSearch = useOpenSearch(trackItemTap)
  return (
    <Stack
      data={content.pickups}
      spacing={() => <ListDivider />}
      keyExtractor={indexAsKey}
      renderItem={({ item }) => <PickupItem pickup={item} onPress={() => openSearch(item.criteria)} />}
    />
  )
}

function PickupItem({ pickup: { title, imageUrl, button }, onPress }: { pickup: api.HomePickup; onPress: () => void }) {
  const { kind = 'filledPrimary', size } = (button && fromAPIButton(button)) ?? {}
  return (
    <ListItem
      style={styles.row}
      startContent={<Image source={{ uri: imageUrl }} urlTemplate="thumbnail" style={styles.picture} />}
      bodyContent={<Text typography="h5">{title}</Text>}
      endContent={button && <TextButton kind={kind} size={size} title={button.title} onPress={onPress} />}
    />
  )
}

const styles = StyleSheet.create({
  row: { paddingVertical: spacings.xxSmall },
  picture: { width: 64, height: 64, borderRadius: 2 },
})
