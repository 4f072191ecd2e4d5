import { createContext } from 'react'

/** `complete` closes the whole identity check and shows the toast. Absent where its form stands in another stack. */
export const CipVerificationContext = createContext<{ complete: (toast: string) => void } | undefined>(undefined)
