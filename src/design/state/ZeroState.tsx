/*
 * Stacks an optional picture, a headline, a body and a button in a narrow centered column. A
 * string body is drawn in the shared text look. A function body receives that look and returns its
 * own content, so it can hold more than a sentence and still match.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { TextButton } from '../button/TextButton'
import { testIDs } from '../testIDs'
import { Text, type TextProps } from '../text/Text'
import { spacings } from '../tokens/spacings'

/**
 * The box on top has this size and cuts off what overflows, so a larger picture would lose its
 * edges.
 */
export const ZERO_STATE_TOP_SIZE = 120

export type ZeroStateProps = ViewProps & {
  headline: ReactNode
  top?: ReactNode
  body?: string | ((props: { textProps: TextProps }) => ReactNode)
  ctaButtonProps?: { title: string; onPress: () => void }
}

/**
 * The test id is taken out of the view's props and serves only to build the button's id. Without
 * it the button has none.
 */
export function ZeroState({ headline, top, body, ctaButtonProps, style, testID, ...props }: ZeroStateProps) {
  // An empty string as body draws nothing, so it leaves no margin behind.
  return (
    <View {...props} style={[styles.block, style]}>
      {top ? <View style={styles.top}>{top}</View> : null}
      <Text typography="h3" accessibilityRole="header" style={styles.headline}>
        {headline}
      </Text>
      {typeof body === 'function' ? body({ textProps }) : body ? <Text {...textProps}>{body}</Text> : null}
      {ctaButtonProps && (
        <TextButton
          kind="text"
          title={ctaButtonProps.title}
          testID={testIDs.components.ZeroState(testID).textButton.ID}
          style={styles.button}
          onPress={() => ctaButtonProps.onPress()}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', alignSelf: 'center', maxWidth: 280, marginBottom: spacings.standard },
  top: {
    width: ZERO_STATE_TOP_SIZE,
    height: ZERO_STATE_TOP_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    marginBottom: spacings.xxSmall,
  },
  headline: { textAlign: 'center' },
  body: { textAlign: 'center', marginTop: spacings.xSmall },
  button: { marginTop: spacings.standard, maxWidth: '100%' },
})

/**
 * It reads the styles while the module loads, so it must stand below them. The component reads it
 * only when rendering, by which time both exist.
 */
const textProps: TextProps = { typography: 'p2', color: 'mediumGray', style: styles.body }
