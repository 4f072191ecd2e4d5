import { useInsertionEffect, useRef } from 'react'

export function useAutoUpdatedRef<T>(value: T): { readonly current: T } {
  const ref = useRef(value)
  // Runs before every other effect, the children's included, so none of them reads the old value.
  useInsertionEffect(() => {
    ref.current = value
  })
  return ref
}
