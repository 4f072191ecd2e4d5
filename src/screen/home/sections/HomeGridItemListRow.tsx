import { memo } from 'react'
import { FullBleedGridItemListRow } from '@/core/item/tile/GridItemListRow'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import type { api } from '@/schema/api'
import { isEqual } from '@/util/values'
import { useHomeComponentTracking } from '../hooks/useHomeComponentTracking'
import { matchTabToRouteName } from '../routes'

type Props = { itemIds: string[]; additionalItemIds: string[]; tab: api.HomeTab }

// Compared by value: each further page cuts all rows anew.
export const HomeGridItemListRow = memo(function HomeGridItemListRow({ itemIds, additionalItemIds, tab }: Props) {
  const navigation = useAppNavigation()
  const { trackHomeComponentItemTap } = useHomeComponentTracking()

  function openItem(itemId: string) {
    trackHomeComponentItemTap(itemId)
    const route = matchTabToRouteName(tab)
    const additionalSources = route ? ['Home', route] : ['Home']
    navigation.push('ItemDetail', { itemId, source: { additionalSources, itemIds: additionalItemIds } })
  }

  return <FullBleedGridItemListRow itemIds={itemIds} testID="home" onPressItem={openItem} />
}, isEqual)
