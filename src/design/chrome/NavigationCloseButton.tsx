import type { ComponentProps } from 'react'
import { CloseButton } from '../control/CloseButton'
import { testIDs } from '../testIDs'

export function NavigationCloseButton(props: ComponentProps<typeof CloseButton>) {
  return <CloseButton testID={testIDs.navigation.closeButton.ID} {...props} />
}
