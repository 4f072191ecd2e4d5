import { type RefObject, useEffect } from 'react'
import { runAfterInteractions } from '@/util/interactions'

const FOCUS_DELAY_MS = 10

/** Focuses after the running transitions: a keyboard that opens during one makes it stutter. */
export function useAutoFocus(input: RefObject<{ focus: () => void } | null>, autoFocus: boolean | undefined) {
  useEffect(() => {
    if (!autoFocus) return
    let timer: ReturnType<typeof setTimeout> | undefined
    const cancel = runAfterInteractions(() => {
      timer = setTimeout(() => input.current?.focus(), FOCUS_DELAY_MS)
    })
    return () => {
      cancel()
      clearTimeout(timer)
    }
  }, [input, autoFocus])
}
