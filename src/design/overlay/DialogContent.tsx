/*
 * Arranges the usual content of a dialog in a centred column: image, title, body, buttons, footer
 * and paging text. Parts that are missing leave no space behind. Body and footer may be strings,
 * which get the standard look, or functions that draw their own.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Spacer } from '../layout/Spacer'
import { Text } from '../text/Text'
import { spacings } from '../tokens/spacings'

/** The look of a dialog's body text. */
export const textProps = { typography: 'p2', color: 'darkGray', style: { textAlign: 'center' } } as const

export type DialogContentProps = {
  image?: ReactNode
  title?: string
  bodyText?: string | ((props: typeof textProps) => ReactNode)
  primaryButton?: ReactNode
  secondaryButton?: ReactNode
  footerText?: string | ((props: object) => ReactNode)
  pagingText?: string
  buttonOrientation?: 'horizontal' | 'vertical'
}

export function DialogContent({
  image,
  title,
  bodyText,
  primaryButton,
  secondaryButton,
  footerText,
  pagingText,
  buttonOrientation = 'vertical',
}: DialogContentProps) {
  // A function gets `textProps` to spread on its own `Text`, and so keeps the standard look around
  // a link, for example. If it returns null, the spacer above the body goes too.
  const body = typeof bodyText === 'string' ? <Text {...textProps}>{bodyText}</Text> : bodyText?.(textProps)
  // False in a vertical layout, which style arrays ignore; the buttons then fill the width one
  // below the other.
  const buttonStyle = buttonOrientation === 'horizontal' && styles.buttonInRow
  // The secondary button is drawn only together with a primary one. The primary comes first in the
  // markup, which puts it on top in a column and, through `row-reverse`, at the end of a row.
  return (
    <View style={styles.column}>
      {image ? <View style={styles.image}>{image}</View> : null}
      {title ? (
        <Text typography="h2" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      ) : null}
      {body ? <Spacer spacing="xxSmall" /> : null}
      {body}
      {primaryButton ? (
        <View style={[styles.buttons, buttonOrientation === 'horizontal' && styles.buttonRow]}>
          <View style={buttonStyle}>{primaryButton}</View>
          {secondaryButton ? <View style={buttonStyle}>{secondaryButton}</View> : null}
        </View>
      ) : null}
      {footerText ? <Footer footerText={footerText} /> : null}
      {pagingText ? (
        <Text typography="p2" color="mediumGray" style={styles.paging}>
          {pagingText}
        </Text>
      ) : null}
    </View>
  )
}

function Footer({ footerText }: Pick<DialogContentProps, 'footerText'>) {
  // The function receives an empty object, not a text style; only the padding above is given.
  if (typeof footerText === 'function') return <View style={styles.footer}>{footerText({})}</View>
  return (
    <Text typography="p4" color="mediumGray" style={[styles.footer, textProps.style]}>
      {footerText}
    </Text>
  )
}

/**
 * Two minimum widths of 47% leave 6% for the gap: in a row of 300 points that is 18, enough for a
 * gap of 16. A button alone in the row grows to its full width.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', marginTop: spacings.tiny },
  image: {
    maxWidth: 140,
    maxHeight: 216,
    alignItems: 'center',
    justifyContent: 'center',
    paddingBottom: spacings.small,
  },
  title: { textAlign: 'center', paddingHorizontal: 28, maxWidth: '100%' },
  buttons: { width: '100%', paddingTop: spacings.standard, gap: spacings.xSmall },
  // Two buttons share the row evenly, and stack once large text no longer fits in a half.
  buttonRow: { flexDirection: 'row-reverse', flexWrap: 'wrap' },
  buttonInRow: { flexGrow: 1, minWidth: '47%', maxWidth: '100%' },
  footer: { paddingTop: spacings.standard },
  paging: { paddingTop: spacings.small },
})
