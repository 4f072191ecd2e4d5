import { CommonActions, StackActions } from '@react-navigation/native'
import { useMemo } from 'react'
import { bypassSheet } from '@/core/navigation/sheetGuard'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import type { PromotionRoute } from './routes'

/** The sheets of a promotion lie on top of each other, on the promote sheet that loads for all of them. */
export function usePromotionSheets(itemId: string) {
  const navigation = useAppNavigation()
  return useMemo(() => {
    // Counted when it is needed: a fixed number would close a screen too many once a sheet has gone by itself.
    function popTo(sheetsLeft: number) {
      const { routes } = navigation.getState()
      const first = routes.findLastIndex(({ name }) => name === 'PromoteItemSheet')
      const count = first < 0 ? 0 : routes.length - first - sheetsLeft
      if (count > 0) navigation.dispatch({ ...StackActions.pop(count), source: routes.at(-1)?.key })
    }
    return {
      open: (name: PromotionRoute) => navigation.dispatch(bypassSheet(CommonActions.navigate(name, { itemId }))),
      returnToFirst: () => popTo(1),
      closeAll: () => popTo(0),
    }
  }, [navigation, itemId])
}
