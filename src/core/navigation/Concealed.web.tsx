import type { ConcealedProps } from './Concealed'

const fill = {
  display: 'flex',
  flex: 1,
  flexDirection: 'column',
  minHeight: 0,
  position: 'relative',
  overflowX: 'clip',
} as const

// The navigators' own `display: none` makes lists measure a size of 0 and lose their place.
export function Concealed({ isConcealed, children }: ConcealedProps) {
  return <div style={{ ...fill, contentVisibility: isConcealed ? 'hidden' : 'visible' }}>{children}</div>
}
