import { createContext } from 'react'

/** `complete` closes the whole identity check. Absent where its form stands in another stack. */
export const CipVerificationContext = createContext<{ complete: () => void } | undefined>(undefined)
