import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import {
  animateNextLayout,
  colors,
  Icon,
  PlatformPressable,
  spacings,
  Text,
  type TextProps,
  useHorizontalPadding,
} from '@/design'

type Props = {
  titleProps: Pick<TextProps, 'typography' | 'color'> & { title: string }
  expandOnInitialLoad: boolean
  /** Keeps it open, and takes the arrow away. */
  isLocked?: boolean
  children: ReactNode
  onStateChanged?: (isExpanded: boolean) => void
}

export function LocalFastCheckoutExpandableContainer({
  titleProps: { title, ...textProps },
  expandOnInitialLoad,
  isLocked = false,
  children,
  onStateChanged,
}: Props) {
  const [isExpanded, setIsExpanded] = useState(expandOnInitialLoad)
  if (isLocked && !isExpanded) setIsExpanded(true)

  function toggle() {
    onStateChanged?.(!isExpanded)
    animateNextLayout()
    setIsExpanded(!isExpanded)
  }

  return (
    <View>
      <PlatformPressable
        aria-expanded={isExpanded}
        disabled={isLocked}
        style={[styles.header, useHorizontalPadding()]}
        onPress={toggle}
      >
        <Text typography="h6" {...textProps} style={styles.title}>
          {title}
        </Text>
        {!isLocked && <Icon kind={isExpanded ? 'up_24' : 'down_24'} color={colors.darkGray} style={styles.arrow} />}
      </PlatformPressable>
      {isExpanded && children}
    </View>
  )
}

const styles = StyleSheet.create({
  header: { minHeight: 52, flexDirection: 'row', alignItems: 'center', paddingVertical: spacings.tiny },
  title: { flex: 1 },
  arrow: { marginEnd: -spacings.micro },
})
