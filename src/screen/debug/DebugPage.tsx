import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'
import { FormScreen } from '@/core/ui/FormScreen'

/** A scrolling column of rows from edge to edge that makes room for the keyboard. */
export function DebugPage({ children }: { children: ReactNode }) {
  return <FormScreen contentStyle={styles.rows}>{children}</FormScreen>
}

const styles = StyleSheet.create({
  rows: { gap: 0, paddingTop: 0, paddingHorizontal: 0 },
})
