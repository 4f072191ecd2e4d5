import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import {
  colors,
  Icon,
  Illustration,
  PlatformPressable,
  spacings,
  Text,
  useIsAccessibilityFontScale,
  withOpacity,
} from '@/design'
import type { ReportReason } from './reasons'

const ICON_SIZE = 64

type Props = { item: ReportReason; selectedIconId?: number; onPress: (typeId: number) => void }

export function ReportItemOption({ item: { typeId, drawing }, selectedIconId, onPress }: Props) {
  const { t } = useTranslation()
  const isSelected = selectedIconId === typeId
  const hasLargeText = useIsAccessibilityFontScale()
  return (
    <PlatformPressable
      useForeground
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
      style={[styles.option, hasLargeText && styles.wide]}
      onPress={() => onPress(typeId)}
    >
      <ReportItemIcon drawing={drawing} isSelected={isSelected} />
      <Text typography="p3" style={styles.label}>
        {t(`report-item:title-${typeId}`)}
      </Text>
    </PlatformPressable>
  )
}

function ReportItemIcon({ drawing, isSelected }: Pick<ReportReason, 'drawing'> & { isSelected: boolean }) {
  return (
    <View>
      <Illustration source={drawing} size={ICON_SIZE} />
      {isSelected && (
        <View style={styles.mark}>
          <Icon kind="checkmark_24" color={colors.white} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  option: { width: '33.33%', alignItems: 'center', gap: spacings.tiny, paddingVertical: spacings.xxSmall },
  wide: { width: '50%' },
  label: { paddingHorizontal: spacings.nano, textAlign: 'center' },
  mark: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: ICON_SIZE / 2,
    backgroundColor: withOpacity(colors.primary, 0.7),
  },
})
