/*
 * Draws one photo as a centred square whose side is the given height, cropped to fill it, on a
 * paper-white band that shows beside it in wider rows.
 */
import { StyleSheet, View } from 'react-native'
import { colors, ProgressiveLoadingImage } from '@/design'

export type PhotoProps = { uri: string; height: number }

export function Photo({ uri, height }: PhotoProps) {
  return (
    <View style={styles.area}>
      <ProgressiveLoadingImage uri={uri} contentFit="cover" style={{ width: height, height }} />
    </View>
  )
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', backgroundColor: colors.paperWhite },
})
