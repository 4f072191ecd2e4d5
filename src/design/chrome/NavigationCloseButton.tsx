import type { ComponentProps } from 'react'
import { CloseButton } from '../control/CloseButton'
import { testIDs } from '../testIDs'

export function NavigationCloseButton(props: ComponentProps<typeof CloseButton>) {
  // The header's start is laid out for the arrow, whose glyph lies deeper in its box than the cross.
  return <CloseButton testID={testIDs.navigation.closeButton.ID} style={{ marginStart: 3 }} {...props} />
}
