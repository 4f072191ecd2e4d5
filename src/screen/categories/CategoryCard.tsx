import { StyleSheet, View } from 'react-native'
import { useAppSelector } from '@/core/store/hooks'
import { colors, Icon, Image, PlatformPressable, spacings, Text, useGrids } from '@/design'
import { DeviceType } from '@/platform/deviceType'
import { splitArray } from '@/util/lists'

type Props = { name: string; thumbnailUrls: string[]; onPress: () => void }

export function CategoryCard({ name, thumbnailUrls, onPress }: Props) {
  const isTablet = useAppSelector((state) => state.system.deviceType === DeviceType.TABLET)
  const width = useGrids().width(isTablet ? 8 : 6)
  return (
    <PlatformPressable accessibilityRole="button" style={[styles.card, { width }]} onPress={onPress}>
      <View style={styles.header}>
        <Text typography="h6" style={styles.name}>
          {name}
        </Text>
        <Icon kind="right_16" color={colors.mediumGray} />
      </View>
      {splitArray(thumbnailUrls, 2).map((pair, row) => (
        <View key={row} style={styles.pair}>
          {pair.map((uri, column) => (
            <Image key={column} source={{ uri }} urlTemplate="smallerThumbnail" style={styles.picture} />
          ))}
        </View>
      ))}
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  card: {
    minHeight: 200,
    gap: spacings.micro,
    padding: spacings.tiny,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.ultraLightGray,
  },
  // The cards of a row are equally high and the header takes what is left, so their pictures line up.
  header: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: spacings.micro,
    paddingBottom: spacings.tiny,
  },
  name: { flex: 1 },
  pair: { flexDirection: 'row', gap: spacings.micro },
  picture: { flex: 1, maxWidth: '50%', aspectRatio: 1, borderRadius: 2, backgroundColor: colors.paperWhite },
})
