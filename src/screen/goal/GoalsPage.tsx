/*
 * Lays out the full-page messages of the goals stack, shared by the introduction and the
 * completion screen. The callers give the drawing, the texts and the buttons; FormScreen puts the
 * buttons in its footer, apart from the centered content.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { FormScreen } from '@/core/ui/FormScreen'
import { Illustration, maxFontSizeMultipliers, spacings, Text, useIsAccessibilityFontScale } from '@/design'

type Props = { art: number; title: string; body: string; children: ReactNode }

/** A drawing over a title and a sentence. The children are the buttons below. */
export function GoalsPage({ art, title, body, children }: Props) {
  // The hook inside the style list stands on the left of &&, so it runs on every render. Behind a
  // condition it would break the order of hooks.
  return (
    <FormScreen footer={children} contentStyle={styles.content}>
      <Illustration source={art} style={[styles.art, useIsAccessibilityFontScale() && styles.smallArt]} />
      <View style={styles.texts}>
        <Text
          typography="h0"
          accessibilityRole="header"
          maxFontSizeMultiplier={maxFontSizeMultipliers.small}
          style={styles.centered}
        >
          {title}
        </Text>
        <Text typography="p2" style={styles.centered}>
          {body}
        </Text>
      </View>
    </FormScreen>
  )
}

/**
 * smallArt halves the drawing from 250 by 200 to 125 by 100 and overrides art only because it
 * comes later in the list.
 */
const styles = StyleSheet.create({
  content: { justifyContent: 'center', paddingBottom: spacings.xLarge },
  art: { width: 250, height: 200, alignSelf: 'center' },
  smallArt: { width: 125, height: 100 },
  texts: { gap: spacings.xxSmall, paddingHorizontal: spacings.tiny },
  centered: { textAlign: 'center' },
})
