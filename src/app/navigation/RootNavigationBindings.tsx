import { GlobalExceptionBindings } from './GlobalExceptionBindings'
import { LinkingBindings } from './LinkingBindings'
import { MessagingBindings } from './MessagingBindings'

export function RootNavigationBindings() {
  return (
    <>
      <GlobalExceptionBindings />
      <LinkingBindings />
      <MessagingBindings />
    </>
  )
}
