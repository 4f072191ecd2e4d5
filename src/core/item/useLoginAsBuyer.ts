import { useLogin } from '@/core/account/useLogin'
import { useAppStore } from '@/core/store/hooks'

/** Whoever turns out to be the seller when signing in can neither buy nor ask, and stays on the page. */
export function useLoginAsBuyer() {
  const store = useAppStore()
  const { login } = useLogin()
  return (itemId: string, next: (userId: string) => void) =>
    login((userId) => store.getState().entity.items[itemId]?.sellerId !== userId && next(userId))
}
