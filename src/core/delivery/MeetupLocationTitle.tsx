import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { AttributedString, colors, Icon, PlatformPressable, spacings, Text, usePixelRatioFontScale } from '@/design'
import type { api } from '@/schema/api'

type Props = {
  locationText?: api.AttributedString | null
  distanceLimit?: number
  style?: StyleProp<ViewStyle>
  onPress: () => void
}

export function MeetupLocationTitle({ locationText, distanceLimit, style, onPress }: Props) {
  const { t } = useTranslation()
  const isStacked = usePixelRatioFontScale() > 1
  if (!locationText) return null

  return (
    <PlatformPressable hitSlop={10} style={[styles.line, style]} onPress={() => onPress()}>
      <Icon kind="location_24" color={colors.darkGray} />
      <View style={isStacked ? styles.stacked : styles.texts}>
        <AttributedString
          value={locationText}
          typography="h5"
          numberOfLines={isStacked ? undefined : 1}
          style={styles.place}
        />
        {distanceLimit !== undefined && (
          <>
            {!isStacked && <View style={styles.dot} />}
            <Text typography="h5" color="primary">
              {t('meetup:distance-limit-format', { distanceLimit })}
            </Text>
          </>
        )}
      </View>
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', maxWidth: '100%', gap: spacings.micro },
  texts: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: spacings.micro },
  stacked: { flexShrink: 1 },
  place: { flexShrink: 1 },
  dot: { width: 3, height: 3, borderRadius: 2, marginHorizontal: spacings.nano, backgroundColor: colors.mediumGray },
})
