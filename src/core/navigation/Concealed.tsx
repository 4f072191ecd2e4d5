import type { ReactNode } from 'react'

export type ConcealedProps = { isConcealed: boolean; children: ReactNode }

/** Takes a screen out of sight in the browser. On a phone the navigators detach it themselves. */
export const Concealed = ({ children }: ConcealedProps) => children
