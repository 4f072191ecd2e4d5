/*
 * Holds the padding shared by the fields of the lite listing form.
 */
import { StyleSheet } from 'react-native'
import { spacings } from '@/design'

export const liteStyles = StyleSheet.create({
  field: { paddingVertical: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
})
