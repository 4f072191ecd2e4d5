/*
 * Insets its content by the grid's side margin, which a caller's style can override.
 */
import { View, type ViewProps } from 'react-native'
import { useGrids } from '@/design'

export function ItemDetailItemDetailsBodyWrapper({ style, ...props }: ViewProps) {
  const { margin } = useGrids()
  return <View style={[{ marginHorizontal: margin }, style]} {...props} />
}
