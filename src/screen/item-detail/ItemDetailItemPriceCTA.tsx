import { useFormatCurrency } from '@/core/format/numberHooks'
import { makeSelectItem, useItemSelector } from '@/core/item/itemSelectors'
import { Text } from '@/design'
import { ItemDetailItemDetailsBodyWrapper } from './ItemDetailItemDetailsBodyWrapper'

export function ItemDetailItemPriceCTA({ content }: { content: { itemId: string } }) {
  const item = useItemSelector(makeSelectItem, content.itemId)
  const formatCurrency = useFormatCurrency()
  if (!item) return null
  return (
    <ItemDetailItemDetailsBodyWrapper>
      <Text typography="h2">{item.name}</Text>
      <Text typography="h2">{formatCurrency(item.price)}</Text>
    </ItemDetailItemDetailsBodyWrapper>
  )
}
