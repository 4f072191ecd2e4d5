/*
 * Shows a title as a colored tag made of a single text, where the kind sets background and text
 * color together and the caller's style, applied last, can replace either.
 */
import { StyleSheet } from 'react-native'
import { testIDs } from '../testIDs'
import { Text, type TextProps } from '../text/Text'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'

const kinds = {
  emphasis: { backgroundColor: colors.primary, color: colors.white },
  general: { backgroundColor: colors.ultraLightGray, color: colors.darkGray },
  dark: { backgroundColor: colors.darkGray, color: colors.white },
}

type Props = Pick<TextProps, 'style' | 'testID' | 'accessibilityLabel'> & { title: string; kind?: keyof typeof kinds }

export function LabelChip({ title, kind = 'general', style, testID, accessibilityLabel }: Props) {
  return (
    <Text
      typography="h6"
      testID={testIDs.components.LabelChip(testID).title.ID ?? ''}
      accessibilityLabel={accessibilityLabel}
      style={[styles.chip, kinds[kind], style]}
    >
      {title}
    </Text>
  )
}

/**
 * On iOS a Text clips its background to rounded corners only with overflow hidden. The flex-start
 * keeps the chip from stretching across a column.
 */
const styles = StyleSheet.create({
  chip: { alignSelf: 'flex-start', paddingHorizontal: spacings.tiny, borderRadius: 2, overflow: 'hidden' },
})
