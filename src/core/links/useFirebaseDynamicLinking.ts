/*
 * Takes the invitation code out of a dynamic link's query. A link that does not parse, a missing
 * or empty code, or a user already signed in ends the handling with nothing stored.
 */
import { useLogin } from '@/core/account/useLogin'
import { updateInvitationCode } from '@/core/preferences/invitationPreferences'
import { useAppDispatch } from '@/core/store/hooks'
import type { DynamicLink } from '@/platform/dynamicLinks'
import { toURL } from '@/util/text'
import { noop } from '@/util/values'

/** Invitations: keeps the code for the sign-up and opens the sign-in. */
export function useFirebaseDynamicLinking() {
  const dispatch = useAppDispatch()
  const { isLoggedIn, login } = useLogin()

  function handle({ url }: DynamicLink) {
    const code = toURL(url)?.searchParams.get('iv_code')
    if (!code || isLoggedIn()) return
    dispatch(updateInvitationCode(code))
    login(noop)
  }

  return { handle }
}
