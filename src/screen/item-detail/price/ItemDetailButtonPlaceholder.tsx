/*
 * Stands in for two equal buttons side by side, and leaves a breadcrumb with its focus and size.
 */
import { useIsFocused } from '@react-navigation/native'
import { useLayoutEffect } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { useAddContentLoaderBreadcrumb } from '@/core/ui/useAddContentLoaderBreadcrumb'
import { colors, spacings, useTextButtonHeight } from '@/design'

export function ItemDetailButtonPlaceholder() {
  const isFocused = useIsFocused()
  const { width } = useWindowDimensions()
  const height = useTextButtonHeight()
  const { addBreadcrumb } = useAddContentLoaderBreadcrumb()

  // Runs even when nothing is drawn below, so an unfocused placeholder leaves a breadcrumb too.
  // Another follows when focus or size changes.
  useLayoutEffect(() => {
    addBreadcrumb('content_loader_props', { isFocused, height, width })
  }, [addBreadcrumb, isFocused, height, width])

  // Off focus it takes up no height either.
  if (!isFocused) return null
  return (
    <View aria-busy style={[styles.row, { height }]}>
      <View style={styles.button} />
      <View style={styles.button} />
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacings.xSmall },
  button: { flex: 1, borderRadius: 4, backgroundColor: colors.ultraLightGray },
})
