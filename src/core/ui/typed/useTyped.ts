import { useState } from 'react'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import type { AppState } from '@/core/store/types'
import { typedSlice } from './typedSlice'

const selectTyped = ({ typed }: AppState, subject: string) => typed[`about ${subject}`] ?? ''

/** A new text that survives the back key until it is sent. The subject names what it is about, as "rating of m1". */
export function useTyped(subject: string) {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const held = useAppSelector((state) => selectTyped(state, subject))
  const [sending, setSending] = useState<string>()
  const keep = (text: string) => dispatch(typedSlice.actions.type({ subject, text }))

  /** Out of reach while it is sent, so that a return can't send it twice. A failure brings it back. */
  async function send(post: () => Promise<boolean>) {
    const userId = selectCurrentUserID(store.getState())
    setSending(held)
    keep('')
    const isPosted = await post()
    const state = store.getState()
    if (!isPosted && selectCurrentUserID(state) === userId && !selectTyped(state, subject)) keep(held)
    setSending(undefined)
    return isPosted
  }

  const setText = (text: string) => {
    if (sending === undefined) keep(text)
  }
  return { text: sending ?? held, setText, send }
}
