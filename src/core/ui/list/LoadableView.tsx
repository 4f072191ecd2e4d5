import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import type { Loadable } from '@/core/store/loadable'
import { LoadingState, spacings } from '@/design'
import { LoadFailure } from './LoadFailure'

type Props<T> = {
  /** What `useLoadable` gives. */
  loadable: Pick<Loadable<T>, 'status' | 'data' | 'failure'> & { refresh: () => void }
  /** In place of the spinner. */
  placeholder?: ReactNode
  children: (data: T) => ReactNode
}

/** The three faces of a record: loading, failed with a retry, and its content. */
export function LoadableView<T>({ loadable: { status, data, failure, refresh }, placeholder, children }: Props<T>) {
  if (data !== undefined) return children(data)
  // An answer without the record is no answer either.
  if (status === 'failed' || status === 'loaded') return <LoadFailure failure={failure} onRetry={refresh} />
  return (
    placeholder ?? (
      <View style={styles.spinner}>
        <LoadingState />
      </View>
    )
  )
}

const styles = StyleSheet.create({
  spinner: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: spacings.large },
})
