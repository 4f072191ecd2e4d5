import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { Link, Pressable, Text } from '@/design'
import { type ExpandableTextProps, useExpansion } from './useExpansion'

/** So many lines, the last of which ends in "Read more". A hidden copy tells where the lines break. */
export function ExpandableText({ typography, numberOfLines, children }: ExpandableTextProps) {
  const { t } = useTranslation()
  const { isExpanded, toggle } = useExpansion()
  const [lines, setLines] = useState<string[]>()
  const isExpandable = lines !== undefined && lines.length > numberOfLines
  const oneLine = { typography, numberOfLines: 1 }
  const Frame = isExpandable ? Pressable : View

  function renderCollapsed(shown: string[]) {
    return (
      <>
        {shown.slice(0, -1).map((line, index) => (
          <Text key={index} {...oneLine}>
            {line}
          </Text>
        ))}
        <View style={styles.lastLine}>
          <Text {...oneLine} ellipsizeMode="clip" style={styles.shrink}>
            {shown.at(-1)?.trimEnd()}
          </Text>
          <Text {...oneLine}>{t('public-profile:ellipsis')}</Text>
          <Link {...oneLine} onPress={toggle}>
            {t('public-profile:read-more')}
          </Link>
        </View>
      </>
    )
  }

  return (
    <Frame {...(isExpandable && { accessibilityRole: 'text', accessibilityLabel: children, onPress: toggle })}>
      <Text
        aria-hidden
        typography={typography}
        color="transparent"
        selectable={false}
        style={styles.copy}
        onTextLayout={({ nativeEvent }) => setLines(nativeEvent.lines.map(({ text }) => text.replace(/[\r\n]/g, '')))}
      >
        {children}
      </Text>
      {isExpandable && !isExpanded ? (
        renderCollapsed(lines.slice(0, numberOfLines))
      ) : (
        <Text
          typography={typography}
          color={lines ? 'darkGray' : 'transparent'}
          numberOfLines={lines ? undefined : numberOfLines}
        >
          {children}
        </Text>
      )}
      {isExpandable && isExpanded && (
        <Link {...oneLine} onPress={toggle}>
          {t('public-profile:read-less')}
        </Link>
      )}
    </Frame>
  )
}

const styles = StyleSheet.create({
  copy: { position: 'absolute', top: 0, start: 0, end: 0, pointerEvents: 'none' },
  lastLine: { flexDirection: 'row' },
  shrink: { flexShrink: 1 },
})
