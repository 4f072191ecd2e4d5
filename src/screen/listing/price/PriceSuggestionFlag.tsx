import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { colors, maxFontSizeMultipliers, spacings, Text, useGrids } from '@/design'
import type { PriceSection } from './sliderScale'

const looks = {
  speedy: { key: 'speedy', backgroundColor: colors.primaryDark },
  justRight: { key: 'just-right', backgroundColor: colors.primary },
  slow: { key: 'slow', backgroundColor: colors.mediumGray },
} as const

const FLAG_COLUMNS = 10
const POINTER = 16

type Props = { section: PriceSection; isOnScale: boolean }

/** Off the scale it would point at another price. */
export function PriceSuggestionFlag({ section, isOnScale }: Props) {
  const { t } = useTranslation()
  const width = useGrids().width(FLAG_COLUMNS)
  const { key, backgroundColor } = looks[section]
  const text = { color: 'white', maxFontSizeMultiplier: maxFontSizeMultipliers.standard } as const

  return (
    <View style={styles.flag}>
      <View aria-live="polite" style={[styles.box, { width, backgroundColor }]}>
        <Text typography="h5" {...text} style={styles.title}>
          {t(`listing:slider.${key}-price-suggestion-title`)}
        </Text>
        <View style={styles.line} />
        <Text typography="h7" {...text} style={styles.message}>
          {t(`listing:slider.${key}-price-suggestion-message`)}
        </Text>
      </View>
      <View style={[styles.pole, { backgroundColor }, !isOnScale && styles.hidden]} />
      <View style={[styles.pointer, { backgroundColor }, !isOnScale && styles.hidden]} />
    </View>
  )
}

const styles = StyleSheet.create({
  flag: { alignItems: 'center', marginBottom: -spacings.nano, zIndex: 1, pointerEvents: 'none' },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.xSmall,
    paddingVertical: spacings.tiny,
    paddingHorizontal: spacings.xSmall,
    borderRadius: 4,
  },
  title: { flex: 2 },
  line: { width: 0.5, height: 50, backgroundColor: colors.white },
  message: { flex: 3 },
  hidden: { opacity: 0 },
  pole: { width: 2, height: 18 },
  pointer: {
    width: POINTER,
    height: POINTER,
    borderRadius: POINTER / 2,
    borderWidth: 3,
    borderColor: colors.white,
    boxShadow: '0 0 4px rgba(0, 0, 0, 0.24)',
  },
})
