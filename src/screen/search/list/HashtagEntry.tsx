/*
 * Shows a hashtag found by a search as a card with its name, an optional line of information and a
 * row of item photos. The whole card is one press target: it reports the tap and then opens the
 * hashtag.
 */
import { StyleSheet, View } from 'react-native'
import { useHashtagNavigation } from '@/core/search/hooks/useHashtagNavigation'
import { search_result_community_item_tap } from '@/core/search/searchEvents'
import { useAppDispatch } from '@/core/store/hooks'
import { AttributedString, colors, Frame, Icon, Image, PlatformPressable, spacings, Text } from '@/design'
import type { api } from '@/schema/api'
import { arrayOfSize } from '@/util/lists'

/**
 * The row has this many places whatever number of items arrives. With two items, places 2 and 3
 * stay as empty squares, so the photos keep their size and line up from card to card; items beyond
 * the fourth are not shown.
 */
const THUMBNAILS = 4

export function HashtagEntry({ hashtag: { name, info, items } }: { hashtag: api.SearchHashtagsResponse.Hashtag }) {
  const dispatch = useAppDispatch()
  const { navigate } = useHashtagNavigation()

  function open() {
    dispatch(search_result_community_item_tap.trackThunk({ tag: name }))
    navigate({ hashtag: name })
  }

  return (
    <Frame style={styles.frame}>
      <PlatformPressable style={styles.content} onPress={open}>
        <View style={styles.row}>
          <View style={styles.fill}>
            <Text typography="h5">{name}</Text>
            {info && <AttributedString value={info} typography="h6" color="mediumGray" />}
          </View>
          <Icon kind="right_24" color={colors.darkGray} />
        </View>
        <View style={styles.row}>
          {arrayOfSize(THUMBNAILS).map((place) => (
            <View key={place} style={styles.square}>
              {items[place] && (
                <Image source={{ uri: items[place].thumbnailURL }} urlTemplate="thumbnail" style={styles.photo} />
              )}
            </View>
          ))}
        </View>
      </PlatformPressable>
    </Frame>
  )
}

/**
 * The squares share the row equally but stop growing at 120, so on a wide screen the row ends
 * before the card does. The photo's background fills its square until the image is there.
 */
const styles = StyleSheet.create({
  frame: { marginHorizontal: spacings.xSmall, marginBottom: spacings.xxSmall },
  content: { gap: spacings.xxSmall, padding: spacings.xxSmall },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  fill: { flex: 1 },
  photo: { flex: 1, backgroundColor: colors.paperWhite },
  square: { flex: 1, maxWidth: 120, aspectRatio: 1, borderRadius: 2, overflow: 'hidden' },
})
