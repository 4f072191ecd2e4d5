/*
 * Stacks a picture area, a headline, a body and up to two buttons in a centered column. The
 * contents come in as nodes or props, and the view adds order, spacing and text styles. A testID
 * given to it stays on the outer view and also yields the headline's id.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { TextButton, type TextButtonProps } from '../button/TextButton'
import { testIDs } from '../testIDs'
import { Text, type TextLike, type TextProps } from '../text/Text'
import { spacings } from '../tokens/spacings'
import { useHorizontalPadding } from './contentStyles'

type ButtonProps = Pick<TextButtonProps, 'title' | 'testID' | 'onPress'>

type Props = ViewProps & {
  top: ReactNode
  headline: ReactNode
  body?: TextLike
  primaryButtonProps?: ButtonProps
  secondaryButtonProps?: ButtonProps
}

export function SuccessView({ top, headline, body, primaryButtonProps, secondaryButtonProps, style, ...props }: Props) {
  // A function as body gets these props and must apply them itself; other contents are wrapped in
  // a Text that has them.
  const bodyProps: TextProps = { typography: 'p2', style: styles.centered }

  // The button block is left out when neither button is given, as its top margin would otherwise
  // leave a gap.
  return (
    <View {...props} style={[styles.column, useHorizontalPadding(), style]}>
      <View style={styles.top}>{top}</View>
      <Text
        typography="h1"
        accessibilityRole="header"
        testID={testIDs.components.SuccessView(props.testID).headline.ID}
        style={styles.centered}
      >
        {headline}
      </Text>
      <View style={styles.body}>
        {typeof body === 'function' ? body(bodyProps) : <Text {...bodyProps}>{body}</Text>}
      </View>
      {(primaryButtonProps || secondaryButtonProps) && (
        <View style={styles.buttons}>
          {primaryButtonProps && <TextButton kind="filledPrimary" {...primaryButtonProps} />}
          {secondaryButtonProps && <TextButton kind="text" {...secondaryButtonProps} />}
        </View>
      )}
    </View>
  )
}

/**
 * The column centers its children, so the body and the buttons have to stretch themselves to its
 * width. Whatever in top exceeds 120 by 120 is cut off.
 */
const styles = StyleSheet.create({
  column: { alignSelf: 'stretch', alignItems: 'center', paddingVertical: spacings.medium },
  top: {
    width: 120,
    height: 120,
    marginBottom: spacings.xxSmall,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  centered: { textAlign: 'center' },
  body: { alignSelf: 'stretch', marginTop: spacings.xSmall },
  buttons: { alignSelf: 'stretch', marginTop: spacings.medium, gap: spacings.xSmall },
})
