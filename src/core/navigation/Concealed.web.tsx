import type { ConcealedProps } from './Concealed'

const fill = {
  display: 'flex',
  flexDirection: 'column',
  position: 'absolute',
  inset: 0,
  // A change inside a screen then lays out nothing of the navigators around it.
  contain: 'size layout',
  overflowX: 'clip',
} as const

// The navigators' own `display: none` makes lists measure a size of 0 and lose their place.
export function Concealed({ isConcealed, children }: ConcealedProps) {
  return <div style={{ ...fill, contentVisibility: isConcealed ? 'hidden' : 'visible' }}>{children}</div>
}
