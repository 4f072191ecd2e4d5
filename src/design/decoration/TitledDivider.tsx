/*
 * Sets a title in the middle of a divider line, on a white background that makes the gap in the
 * line and so presumes a white surface.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Divider } from '../list/Divider'
import { Text, type TextProps } from '../text/Text'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'

type Props = Pick<TextProps, 'typography' | 'color'> & { title: string; style?: StyleProp<ViewStyle> }

export function TitledDivider({ title, typography = 'p4', color, style }: Props) {
  return (
    <View style={[styles.container, style]}>
      <Divider style={styles.line} />
      <Text typography={typography} color={color} style={styles.title}>
        {title}
      </Text>
    </View>
  )
}

/**
 * Being absolute, the title adds no height, so room above and below it must come from outside.
 */
const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center' },
  line: { width: '100%' },
  title: { position: 'absolute', paddingHorizontal: spacings.xSmall, backgroundColor: colors.white },
})
