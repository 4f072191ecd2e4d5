/*
 * Shows a carousel of linked tiles in one of two layouts, chosen once for the whole section by the
 * content's style. Both layouts wrap a common base that supplies the frame, the ripple and the
 * tracking of a tap, and pass it their own deep link action. The extended layout also holds a
 * button, so it takes the surrounding pressable out of the accessibility tree.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { Carousel } from '@/core/ui/Carousel'
import {
  colors,
  Frame,
  Icon,
  Image,
  PlatformPressable,
  type PlatformPressableProps,
  spacings,
  TextButton,
  useGrids,
} from '@/design'
import { api } from '@/schema/api'
import { useHomeComponentTracking } from '../hooks/useHomeComponentTracking'
import { HomeContentWrapper } from './HomeContentWrapper'
import { ServerText, toSectionTitle } from './serverContent'

export function HomeTileList({ content }: { content: api.HomeTileContent }) {
  // Any style other than STANDARD falls to the extended tile, including values this code does not
  // know. Both components take the same props, so the carousel can render either.
  const Tile = content.style === api.HomeTileContent.Style.STANDARD ? HomeStandardTile : HomeExtendedTile
  return (
    <HomeContentWrapper title={toSectionTitle(content.title)}>
      <Carousel
        data={content.tiles}
        contentContainerStyle={styles.row}
        renderItem={({ item }) => <Tile tile={item} />}
      />
    </HomeContentWrapper>
  )
}

/**
 * The description and its arrow appear together or not at all, so a tile without a description
 * shows no arrow.
 */
function HomeStandardTile({ tile }: { tile: api.HomeTile }) {
  const { handle } = useDeepLinking('HomeStandardTile')
  const width = useGrids().width(6)
  return (
    <TileBase style={{ width }} pressableStyle={styles.standard} onPress={() => handle(tile.link)}>
      <ServerText value={tile.heading} typography="h7" />
      {tile.description && (
        <View style={styles.descriptionRow}>
          <ServerText value={tile.description} typography="p3" style={styles.shrinking} />
          <Icon kind="right_16" />
        </View>
      )}
      <Image source={{ uri: tile.iconUrl }} urlTemplate="none" contentFit="contain" style={styles.smallPicture} />
    </TileBase>
  )
}

/** Screen readers and the keyboard get the button alone, which does the same. */
const holdsButton = { accessible: false, accessibilityRole: undefined, tabIndex: -1 } as const

function HomeExtendedTile({ tile }: { tile: api.HomeTile }) {
  const { handle } = useDeepLinking('HomeExtendedTile')
  const width = useGrids().width(8)
  // Shared by the tile's surface and its button, so both lead to the same link.
  const open = () => handle(tile.link)
  return (
    <TileBase {...holdsButton} style={{ width }} pressableStyle={styles.extended} onPress={open}>
      <Image source={{ uri: tile.iconUrl }} urlTemplate="thumbnail" contentFit="contain" style={styles.largePicture} />
      <ServerText value={tile.heading} typography="h4" style={styles.heading} />
      <ServerText value={tile.description} typography="p3" numberOfLines={3} style={styles.description} />
      <TextButton kind="filledGray" size="small" title={tile.ctaText} style={styles.button} onPress={open} />
    </TileBase>
  )
}

/**
 * Accessibility props are limited to these three, which are handed on to the pressable. The two
 * styles go to different views: style to the frame, pressableStyle to the pressable inside it.
 */
type TileBaseProps = Pick<PlatformPressableProps, 'accessible' | 'accessibilityRole' | 'tabIndex'> & {
  style: StyleProp<ViewStyle>
  pressableStyle: StyleProp<ViewStyle>
  children: ReactNode
  onPress: () => void
}

/**
 * The rest props are spread before the fixed ones, so a layout can change how the tile is exposed
 * to assistive technology but not its highlight, ripple or press handling.
 */
function TileBase({ style, pressableStyle, children, onPress, ...props }: TileBaseProps) {
  const { trackHomeComponentTileTap } = useHomeComponentTracking()

  // The tap is recorded before the action runs, while the home screen is still the one in front.
  function press() {
    trackHomeComponentTileTap()
    onPress()
  }

  return (
    <Frame withShadow style={style}>
      <PlatformPressable
        {...props}
        highlightColor="none"
        android_ripple={{ color: colors.white }}
        style={[styles.pressable, pressableStyle]}
        onPress={press}
      >
        {children}
      </PlatformPressable>
    </Frame>
  )
}

/**
 * The pressable grows to fill its frame, which gives the automatic top margins of the small
 * picture and the button free space to absorb. They therefore rest at the bottom even when tiles
 * differ in text length. The extended description reserves 60 for its lines, so a short text does
 * not pull the layout up.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: spacings.xxSmall },
  pressable: { flexGrow: 1, gap: spacings.micro },
  standard: { padding: spacings.xxSmall },
  extended: { padding: spacings.xSmall },
  descriptionRow: { flexDirection: 'row', alignItems: 'center' },
  shrinking: { flexShrink: 1 },
  smallPicture: { width: 56, height: 56, alignSelf: 'flex-end', marginTop: 'auto' },
  largePicture: { width: '100%', height: 132 },
  heading: { marginTop: spacings.micro, textAlign: 'center' },
  description: { minHeight: 60, marginBottom: spacings.tiny, textAlign: 'center' },
  button: { marginTop: 'auto' },
})
