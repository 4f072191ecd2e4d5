/*
 * Draws a text whose colors, type styles, strike-throughs and links come as ranges beside the
 * string. The ranges are cut into passages of evenly styled runs; a passage that belongs to a link
 * becomes a Link, and all of them sit in one outer Text. On phones, a text with links and a
 * handler is also wrapped in a view that offers the links as actions. A press and an action both
 * end in onLinkPress.
 */
import { useMemo } from 'react'
import { type AccessibilityActionEvent, Platform, StyleSheet, View } from 'react-native'
import type { api } from '@/schema/api'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { testIDs } from '../testIDs'
import { type LinkLabel, linkLabelsOf, type Run, splitIntoPassages } from './attributedRuns'
import { Link } from './Link'
import { Text, type TextProps } from './Text'

type LinkHandler = (index: number, text: string) => void

export type AttributedStringProps = Omit<TextProps, 'children'> & {
  value: api.AttributedString
  onLinkPress?: LinkHandler
}

export function AttributedString({ value, onLinkPress, ...props }: AttributedStringProps) {
  // Links read the handler from the ref when pressed, so the memo below needn't depend on it and a
  // new function from the caller doesn't rebuild the spans.
  const linkHandler = useAutoUpdatedRef(onLinkPress)
  // Styled runs are texts with sizes of their own, so they need the same scaling limits as the
  // outer text.
  const { allowFontScaling, maxFontSizeMultiplier } = props

  const { spans, linkLabels } = useMemo(() => {
    const linkLabels = linkLabelsOf(value)
    const spans = splitIntoPassages(value).map(({ start, linkIndex, runs }) => {
      // A linkIndex is a place in value.links, and linkLabels keeps that order. The first link has
      // index 0, hence the test against undefined.
      const label = linkIndex === undefined ? undefined : linkLabels[linkIndex]
      const content = runs.map((run) => drawRun(run, { allowFontScaling, maxFontSizeMultiplier }))
      if (!label) return content
      return (
        <Link key={start} color="none" onPress={() => linkHandler.current?.(...label)}>
          {content}
        </Link>
      )
    })
    return { spans, linkLabels }
  }, [value, allowFontScaling, maxFontSizeMultiplier, linkHandler])

  const text = <Text {...props}>{spans}</Text>
  // In the browser each link is reachable by itself.
  if (!onLinkPress || linkLabels.length === 0 || Platform.OS === 'web') return text
  return (
    <View
      testID={testIDs.components.AttributedString(props.testID).accessibilityContainer.ID}
      style={styles.container}
      {...actionsFromLinks(linkLabels, onLinkPress)}
    >
      {text}
    </View>
  )
}

/** A phone's screen reader cannot enter a text, so its links are offered as actions. */
export function actionsFromLinks(linkLabels: LinkLabel[], onLinkPress: LinkHandler) {
  return {
    accessible: true,
    accessibilityRole: 'link',
    accessibilityActions: linkLabels.map(([, text]) => ({ name: text, label: text })),
    onAccessibilityAction({ nativeEvent }: AccessibilityActionEvent) {
      // Actions are told apart by their text alone; of links with the same text the last one
      // answers.
      const label = linkLabels.findLast(([, text]) => text === nativeEvent.actionName)
      if (label) onLinkPress(...label)
    },
  } as const
}

function drawRun({ start, text, color, typography, isStruck }: Run, scaling: TextProps) {
  // A run without a look of its own stays a bare string and takes that of the text around it.
  // Below, a missing color becomes 'none' for the same reason, since Text would otherwise fall
  // back to dark gray.
  if (!color && !typography && !isStruck) return text
  return (
    <Text key={start} {...scaling} typography={typography} color={color ?? 'none'} style={isStruck && styles.struck}>
      {text}
    </Text>
  )
}

const styles = StyleSheet.create({
  container: { flexShrink: 1 },
  struck: { textDecorationLine: 'line-through' },
})
