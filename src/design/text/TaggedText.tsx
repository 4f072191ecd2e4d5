import { Platform, StyleSheet } from 'react-native'
import { semibold } from '../tokens/typographies'
import { Link } from './Link'
import { Text, type TextProps } from './Text'

type Props = Omit<TextProps, 'children'> & {
  /** A translated text with elements such as `<bold>…</bold>`, which don't nest. */
  text: string
  /** What a press does, by tag. Elements with any other tag are semibold. */
  links?: Record<string, () => void>
  /** For tags that are drawn otherwise. */
  looks?: Record<string, Pick<TextProps, 'typography' | 'color'>>
}

const ELEMENT = /<([\w-]+)>(.*?)<\/\1>|[^<]+|</gs

export function TaggedText({ text, links = {}, looks = {}, ...props }: Props) {
  const { color = 'darkGray' } = props
  const spans = [...text.matchAll(ELEMENT)].map(({ 0: plain, 1: tag, 2: content, index }) => {
    if (!tag) return plain
    const Span = links[tag] ? Link : Text
    return (
      <Span
        key={index}
        color={color}
        style={!links[tag] && !looks[tag] && styles.semibold}
        onPress={links[tag]}
        {...looks[tag]}
      >
        {content}
      </Span>
    )
  })
  return (
    <Text {...asLink(Object.values(links))} {...props}>
      {spans}
    </Text>
  )
}

/** A phone's screen reader cannot enter a text, so a text with one link acts as that link. */
function asLink([open, ...others]: (() => void)[]): TextProps {
  if (!open || others.length > 0 || Platform.OS === 'web') return {}
  return { accessibilityRole: 'link', accessibilityActions: [{ name: 'activate' }], onAccessibilityAction: open }
}

const styles = StyleSheet.create({ semibold })
