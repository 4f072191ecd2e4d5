import type { ItemDetailState } from '@/core/item/ItemDetailContext'
import { useAppRoute } from '@/core/navigation/useAppRoute'

export function useSwipeBetweenListingsExperiment() {
  const { key, params } = useAppRoute('ItemDetail')
  const value: ItemDetailState = { id: key, args: { ...params }, itemIds: [params.itemId] }
  return { value }
}
