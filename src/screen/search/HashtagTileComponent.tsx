/*
 * Draws a hashtag and its item count as a small pressable tile. The caller decides what a press
 * does and gets only the hashtag's name.
 */
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { useCompactNumberFormat } from '@/core/format/numberHooks'
import { clipsRipple, colors, PlatformPressable, spacings, TaggedText } from '@/design'
import type { api } from '@/schema/api'

type Props = { hashtag: api.Hashtag; style?: StyleProp<ViewStyle>; onPress: (name: string) => void }

/**
 * Maps the tag in the translated text to its look. It stands outside the component, so every
 * render passes the same object.
 */
const LOOKS = { normal: { typography: 'p3', color: 'mediumGray' } } as const

/**
 * The count is shortened before it goes into the translation. Text too long for its one line is
 * cut in the middle, which keeps both its start and its end readable. The caller's `style` comes
 * after the tile's own and wins where both set a value.
 */
export function HashtagTileComponent({ hashtag: { name, itemCount }, style, onPress }: Props) {
  const { t } = useTranslation()
  const { toCompactForm } = useCompactNumberFormat()
  return (
    <PlatformPressable
      useForeground
      hitSlop={spacings.micro}
      style={[styles.tile, style]}
      onPress={() => onPress(name)}
    >
      <TaggedText
        text={t('search:hashtag', { hashtag: name, count: toCompactForm(itemCount) })}
        typography="h6"
        looks={LOOKS}
        numberOfLines={1}
        ellipsizeMode="middle"
      />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  tile: {
    paddingVertical: spacings.tiny,
    paddingHorizontal: spacings.xxSmall,
    borderRadius: 8,
    ...clipsRipple,
    backgroundColor: colors.paperWhite,
  },
})
