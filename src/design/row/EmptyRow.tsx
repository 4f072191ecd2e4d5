/*
 * Shows an icon and a text side by side; the text shrinks and wraps when space is short.
 */
import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from '../text/Text'
import { spacings } from '../tokens/spacings'

type Props = { icon: ReactNode; text: string; textProps?: ComponentProps<typeof Text> }

/**
 * textProps is spread before style, so a style inside it is overridden.
 */
export function EmptyRow({ icon, text, textProps }: Props) {
  return (
    <View style={styles.row}>
      {icon}
      <Text {...textProps} style={styles.text}>
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  text: { flexShrink: 1, textAlign: 'left', marginEnd: spacings.large },
})
