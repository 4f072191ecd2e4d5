/*
 * Draws a single tile as a plain block: title, wide picture, description and a small text button
 * that follows the tile's deep link. Only the button reacts to a tap, and its touch area is
 * widened to make up for its size.
 */
import { StyleSheet, View } from 'react-native'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { colors, Image, PHONE_WIDTH_NUM_COLS, Pressable, spacings, Text, useGrids } from '@/design'
import type { api } from '@/schema/api'
import { ServerText } from './serverContent'

// Upwards only: the next section begins right below.
const HIT_SLOP = { top: spacings.standard, right: spacings.xxSmall, left: spacings.xxSmall }

export function HomeSingleTileContent({ content: { title, tile } }: { content: api.HomeSingleTileContent }) {
  const { handle } = useDeepLinking('HomeSingleTileContent')
  const { margin, width } = useGrids()
  // Without a tile even the title is left out. The check has to stay below the hooks, which must
  // run in the same order on every render.
  if (!tile) return null

  return (
    <View style={[styles.block, { paddingHorizontal: margin }]}>
      <ServerText value={title} style={styles.title} />
      <Image
        source={{ uri: tile.iconUrl }}
        urlTemplate="none"
        style={[styles.picture, { width: width(PHONE_WIDTH_NUM_COLS) - spacings.tiny }]}
      />
      <ServerText value={tile.description} style={styles.description} />
      <Pressable accessibilityRole="button" hitSlop={HIT_SLOP} onPress={() => handle(tile.link)}>
        <Text typography="p3" color="mediumGray">
          {tile.ctaText}
        </Text>
      </Pressable>
    </View>
  )
}

/**
 * The picture's height follows from its width: at 335 wide it is 160 high, so the space is
 * reserved before the image loads.
 */
const styles = StyleSheet.create({
  block: { alignItems: 'flex-start', paddingTop: spacings.xSmall },
  title: { marginTop: spacings.tiny, marginBottom: spacings.xxSmall },
  picture: {
    aspectRatio: 67 / 32,
    marginBottom: spacings.xxSmall,
    borderRadius: 8,
    backgroundColor: colors.paperWhite,
  },
  description: { marginBottom: spacings.micro },
})
