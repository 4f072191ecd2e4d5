import { useState } from 'react'
import type { TextInputProps, TextStyle } from 'react-native'
import { isSamsungAndroid13 } from '@/platform/isSamsungAndroid13'

const toPoints = (size: TextStyle['minHeight'], fallback: number) => Number.parseInt(String(size), 10) || fallback

/** On these phones a multiline field doesn't grow with its text, so its height is set by hand. */
export function useContentHeightFix(multiline: boolean | undefined, { minHeight, maxHeight }: TextStyle) {
  const [contentHeight, setContentHeight] = useState(0)
  if (!multiline || !isSamsungAndroid13()) return undefined
  const height = Math.min(Math.max(contentHeight, toPoints(minHeight, 0)), toPoints(maxHeight, Infinity))
  const onContentSizeChange: TextInputProps['onContentSizeChange'] = (event) =>
    setContentHeight(event.nativeEvent.contentSize.height)
  return { style: { height }, onContentSizeChange }
}
