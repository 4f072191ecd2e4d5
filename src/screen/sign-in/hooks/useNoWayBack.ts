import { useLayoutEffect } from 'react'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useIgnoreHardwareBack } from '@/core/navigation/useHardwareBack'
import { useStayOpen } from '@/core/navigation/useStayOpen'

/** For the steps that follow once the account exists: the pages below are for people who have none. */
export function useNoWayBack() {
  const navigation = useAppNavigation()
  useLayoutEffect(() => navigation.setOptions({ headerLeft: () => null, gestureEnabled: false }), [navigation])
  useIgnoreHardwareBack()
  // The question about a link that was pressed before can still be open.
  useStayOpen(true)
}
