import { type StyleProp, StyleSheet, type TextStyle } from 'react-native'
import { type ColorKey, PlatformPressable, Text } from '@/design'

type Props = {
  text: string
  linkText: string
  color?: ColorKey
  /** Without a color of its own the link is underlined. */
  linkColor?: ColorKey
  textStyle?: StyleProp<TextStyle>
  onPress: () => void
}

/** A sentence that ends in a link. All of it can be pressed, since the link alone is too small for a finger. */
export function NoteWithLink({ text, linkText, color, linkColor, textStyle, onPress }: Props) {
  return (
    <PlatformPressable accessibilityRole="link" style={styles.note} onPress={onPress}>
      <Text typography="p4" color={color} style={textStyle}>
        {`${text} `}
        <Text color={linkColor ?? 'none'} style={!linkColor && styles.underlined}>
          {linkText.replace(/ /g, '\u00a0')}
        </Text>
      </Text>
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  note: { minHeight: 44, justifyContent: 'center' },
  underlined: { textDecorationLine: 'underline' },
})
