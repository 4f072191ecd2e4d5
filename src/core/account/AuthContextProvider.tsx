import { createContext, type ReactNode, useState } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

type EventName = 'loginSuccess'
type Listener = (payload: { userId: string }) => void

function createAuthEvents() {
  const listeners = new Map<EventName, Listener[]>()
  return {
    on: (name: EventName, listener: Listener) => void listeners.set(name, [...(listeners.get(name) ?? []), listener]),
    /** Removes every listener of the event. */
    off: (name: EventName) => void listeners.delete(name),
    emit(name: EventName, payload: { userId: string }) {
      for (const listener of listeners.get(name) ?? []) listener(payload)
    },
  }
}

const AuthContext = createContext<{ authEvents: ReturnType<typeof createAuthEvents> } | undefined>(undefined)

export function AuthContextProvider({ children }: { children: ReactNode }) {
  const [value] = useState(() => ({ authEvents: createAuthEvents() }))
  return <AuthContext value={value}>{children}</AuthContext>
}

export const useAuthContext = createRequiredContextHook(AuthContext, 'AuthContext')
