import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { FormScreen } from '@/core/ui/FormScreen'
import { Illustration, spacings, Text } from '@/design'

type Props = { art?: number; title: string; body?: string; buttons: ReactNode }

/** A screen that says one thing in its middle and has its buttons at the bottom. */
export function Notice({ art, title, body, buttons }: Props) {
  return (
    <FormScreen footer={buttons}>
      <View style={styles.middle}>
        {art !== undefined && <Illustration source={art} size={160} />}
        <Text typography="h1" accessibilityRole="header" style={styles.centered}>
          {title}
        </Text>
        {body !== undefined && (
          <Text typography="p2" style={styles.centered}>
            {body}
          </Text>
        )}
      </View>
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: spacings.xxSmall },
  // As wide as the screen, so that a long address breaks instead of leaving it.
  centered: { alignSelf: 'stretch', textAlign: 'center' },
})
