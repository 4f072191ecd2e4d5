/*
 * Draws each glyph of the design set in both sizes with its name. The list comes from the keys of
 * `glyphs`, so a new glyph appears without a change here.
 */
import { StyleSheet, View } from 'react-native'
import { colors, type GlyphName, glyphs, Icon, spacings, Text } from '@/design'
import { Specimen } from '../Specimen'

export function IconsPage() {
  // `Object.keys` is typed as plain strings; the cast lets `${name}_24` and `${name}_16` pass as
  // icon kinds.
  return (
    <Specimen title="Each at 24 and at 16" layout="row">
      {(Object.keys(glyphs) as GlyphName[]).map((name) => {
        // One glyph is drawn in white, all others in dark gray.
        const color = name === 'verification_badge' ? colors.white : colors.darkGray
        return (
          <View key={name} style={styles.cell}>
            <View style={styles.sizes}>
              <Icon kind={`${name}_24`} color={color} />
              <Icon kind={`${name}_16`} color={color} />
            </View>
            <Text typography="p5" color="mediumGray" allowFontScaling={false} numberOfLines={1}>
              {name}
            </Text>
          </View>
        )
      })}
    </Specimen>
  )
}

const styles = StyleSheet.create({
  cell: { width: 80, gap: spacings.micro },
  sizes: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
})
