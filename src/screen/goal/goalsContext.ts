import { createContext } from 'react'
import type { Loadable } from '@/core/store/loadable'
import type { api } from '@/schema/api'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'
import type { GoalsParams } from './routes'

type Goals = {
  args: GoalsParams
  /** Asked for once an opening, for all screens of the stack. */
  running: Loadable<api.Goal | null> & { refresh: () => void }
  close: () => void
}

export const GoalsContext = createContext<Goals | undefined>(undefined)

export const useGoalsContext = createRequiredContextHook(GoalsContext, 'GoalsContext')
