import { useEffect } from 'react'
import { AccessibilityInfo, Platform } from 'react-native'
import { Text, type TextProps } from './Text'

/** What is wrong in a form. A screen reader says it when it appears or changes. */
export function ErrorText({ children, ...props }: Omit<TextProps, 'children'> & { children: string }) {
  useAnnouncement(children)
  return (
    <Text typography="p3" color="negative" role="alert" accessibilityLiveRegion="polite" {...props}>
      {children}
    </Text>
  )
}

/** On Android a live region speaks by itself; iOS has none. */
export function useAnnouncement(message?: string) {
  useEffect(() => {
    if (Platform.OS === 'ios' && message)
      AccessibilityInfo.announceForAccessibilityWithOptions(message, { queue: true })
  }, [message])
}
