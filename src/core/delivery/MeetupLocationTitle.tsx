import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { AttributedString, colors, Icon, PlatformPressable, spacings, Text } from '@/design'
import type { api } from '@/schema/api'

type Props = {
  locationText?: api.AttributedString | null
  distanceLimit?: number
  style?: StyleProp<ViewStyle>
  onPress: () => void
}

export function MeetupLocationTitle({ locationText, distanceLimit, style, onPress }: Props) {
  const { t } = useTranslation()
  if (!locationText) return null

  return (
    <PlatformPressable hitSlop={10} style={[styles.line, style]} onPress={() => onPress()}>
      <Icon kind="location_24" color={colors.darkGray} />
      <AttributedString value={locationText} typography="h5" numberOfLines={1} style={styles.place} />
      {distanceLimit !== undefined && (
        <>
          <View style={styles.dot} />
          <Text typography="h5" color="primary">
            {t('meetup:distance-limit-format', { distanceLimit })}
          </Text>
        </>
      )}
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', maxWidth: '100%', gap: spacings.micro },
  place: { flexShrink: 1 },
  dot: { width: 3, height: 3, borderRadius: 2, marginHorizontal: spacings.nano, backgroundColor: colors.mediumGray },
})
