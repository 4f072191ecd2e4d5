import { type ComponentType, isValidElement, type ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { Text, type TextProps } from '@/design'

/** For a text with a `FormerPrice` in it. A screen reader hears a text as one string, so "was" has to stand in that. */
export function PriceText({ as: Outer = Text, ...props }: TextProps & { as?: ComponentType<TextProps> }) {
  const { t } = useTranslation()
  const speak = (node: ReactNode): string => {
    if (typeof node === 'string') return node
    if (Array.isArray(node)) return node.map(speak).join('')
    if (!isValidElement<{ children?: ReactNode }>(node)) return ''
    const words = speak(node.props.children)
    return node.type === FormerPrice ? t('accessibility:former-price', { price: words }) : words
  }
  return <Outer accessibilityLabel={speak(props.children)} {...props} />
}

/** Struck out: what something cost before. */
export function FormerPrice({ children, style, ...props }: TextProps & { children: string }) {
  const { t } = useTranslation()
  return (
    <Text
      color="mediumGray"
      accessibilityLabel={t('accessibility:former-price', { price: children })}
      style={[styles.struck, style]}
      {...props}
    >
      {children}
    </Text>
  )
}

const styles = StyleSheet.create({
  struck: { textDecorationLine: 'line-through' },
})
