/*
 * Draws the grid measurements as rows of coloured blocks, followed by fixed samples of section
 * titles, frames, images and illustrations. The two grid hooks supply margins, gutters, item
 * widths and counts, and GridRow only turns those numbers into views. The page keeps no state of
 * its own.
 */
import { StyleSheet, View } from 'react-native'
import {
  colors,
  Frame,
  Illustration,
  Image,
  ProgressiveLoadingImage,
  SectionTitle,
  spacings,
  Text,
  TextButton,
  useFullBleedGrids,
  useGrids,
} from '@/design'
import noPhoto from '@/design/art/no-photo.svg'
import sellEarn from '@/design/art/sell-earn.svg'
import spotBell from '@/design/art/spot-bell.svg'
import success from '@/design/art/success.svg'
import { buildSettings } from '@/platform/buildSettings'
import { noop } from '@/util/values'
import { Specimen } from '../Specimen'

/**
 * Both hooks run here, so GridRow needs no knowledge of the screen. Spreading their results passes
 * along more than the margin and gutter, but GridRow picks out just the four numbers it names.
 */
export function LayoutPage() {
  const grids = useGrids()
  const fullBleed = useFullBleedGrids()
  return (
    <>
      <Specimen title="Grid: 6, 4 and 3 columns an item; full bleed" layout="bleed" style={styles.grids}>
        {[6, 4, 3].map((columns) => (
          <GridRow key={columns} {...grids} count={grids.numItemsPerRow(columns)} itemWidth={grids.width(columns)} />
        ))}
        <GridRow {...fullBleed} count={fullBleed.numItemsPerRow()} itemWidth={fullBleed.width()} />
      </Specimen>
      <Specimen title="Section titles" layout="bleed">
        <SectionTitle
          title="Picked for you"
          option={<TextButton kind="text" size="small" omitPadding title="See all" />}
        />
        <SectionTitle
          title="Seller badges"
          info={
            <Text typography="p3" color="mediumGray">
              Earned in the last 90 days
            </Text>
          }
          onHelpButtonPress={noop}
        />
      </Specimen>
      <Specimen title="Frames">
        <Frame contentContainerStyle={styles.padded}>
          <Text typography="p2">Outlined, for groups</Text>
        </Frame>
        <Frame withShadow contentContainerStyle={styles.padded}>
          <Text typography="p2">With a shadow, for money and offers</Text>
        </Frame>
      </Specimen>
      <Specimen title="Images" layout="row">
        <Image source={noPhoto} urlTemplate="none" style={styles.photo} />
        <ProgressiveLoadingImage uri={PHOTO} accessibilityLabel="Camera" style={styles.photo} />
      </Specimen>
      <Specimen title="Illustrations" layout="row">
        <Illustration source={success} size={120} />
        <Illustration source={spotBell} size={48} />
        <Illustration source={sellEarn} style={styles.wide} />
      </Specimen>
    </>
  )
}

/**
 * Put together once, when the module loads. LayoutPage may stand above it because its body reads
 * the constant at render time; reading it at module level up there would throw.
 */
const PHOTO = `${buildSettings.LORVEX_ENDPOINT}/img/photo/1f4f7/plain/0/front.webp`

/**
 * Spreading the keys of Array(count) gives the positions 0 to count - 1, so 3 gives 0, 1, 2, and 0
 * gives an empty row. A negative or fractional count throws. The row needs twice the margin, plus
 * the items, plus one gutter fewer than items: margin 16, gutter 8 and three items of 100 take 32
 * + 300 + 16 = 348.
 */
function GridRow({ count, itemWidth, margin, gutter }: Record<'count' | 'itemWidth' | 'margin' | 'gutter', number>) {
  return (
    <View style={[styles.gridRow, { paddingHorizontal: margin, gap: gutter }]}>
      {[...Array(count).keys()].map((position) => (
        <View key={position} style={[styles.gridItem, { width: itemWidth }]} />
      ))}
    </View>
  )
}

/**
 * The blocks have no content, so gridItem needs a fixed height to be seen. The wide style takes
 * its height from the ratio: 248 at a width of 375.
 */
const styles = StyleSheet.create({
  grids: { gap: spacings.tiny },
  gridRow: { flexDirection: 'row' },
  gridItem: { height: 32, borderRadius: 2, backgroundColor: colors.primaryHighlight },
  padded: { padding: spacings.xSmall },
  photo: { width: 114, height: 114, borderRadius: 2 },
  wide: { width: '100%', aspectRatio: 375 / 248 },
})
