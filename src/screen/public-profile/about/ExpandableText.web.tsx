import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { Link, Text } from '@/design'
import { type ExpandableTextProps, useExpansion } from './useExpansion'

/** A browser doesn't report a text's lines, so two hidden copies are compared: a whole one and a clamped one. */
export function ExpandableText({ typography, numberOfLines, children }: ExpandableTextProps) {
  const { t } = useTranslation()
  const { isExpanded, toggle } = useExpansion()
  const [wholeHeight, setWholeHeight] = useState(0)
  const [clampedHeight, setClampedHeight] = useState(0)
  const isExpandable = clampedHeight > 0 && wholeHeight > clampedHeight
  const text = { typography, children }

  return (
    <View style={styles.frame}>
      <View aria-hidden style={styles.copies}>
        <Text {...text} onLayout={({ nativeEvent }) => setWholeHeight(nativeEvent.layout.height)} />
        <Text
          {...text}
          numberOfLines={numberOfLines}
          onLayout={({ nativeEvent }) => setClampedHeight(nativeEvent.layout.height)}
        />
      </View>
      <Text
        {...text}
        numberOfLines={isExpanded ? undefined : numberOfLines}
        onPress={isExpandable ? toggle : undefined}
      />
      {isExpandable && (
        <Link typography={typography} style={styles.link} onPress={toggle}>
          {t(isExpanded ? 'public-profile:read-less' : 'public-profile:read-more')}
        </Link>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  copies: { position: 'absolute', top: 0, start: 0, end: 0, opacity: 0, pointerEvents: 'none' },
  link: { alignSelf: 'flex-start' },
})
