import { View, type ViewProps } from 'react-native'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { useIsMountedRef } from '@/util/useIsMountedRef'

/**
 * The web kit reports a layout a moment late, to the handler of that time. If the list has become shorter meanwhile,
 * it throws over a row that it no longer has.
 */
export function ListCell({ onLayout, ...props }: ViewProps) {
  const latest = useAutoUpdatedRef(onLayout)
  const isMounted = useIsMountedRef()
  return <View {...props} onLayout={(event) => isMounted.current && latest.current?.(event)} />
}
