import { useFormatCurrency } from '@/core/format/numberHooks'
import { ItemImageWithDecoration } from '@/core/item/tile/ItemImageWithDecoration'
import { useAppSelector } from '@/core/store/hooks'
import { startSizes, TableCellWithImage, type TableCellWithImageProps } from '@/design'

type Props = Pick<TableCellWithImageProps, 'style' | 'isTitleMultipleLines'> & {
  itemId: string
  /** Replaces the listed price. */
  price?: number
}

const photo = { width: startSizes.regular, height: startSizes.regular }

export function ItemCell({ itemId, price, ...cellProps }: Props) {
  const formatCurrency = useFormatCurrency()
  const item = useAppSelector((state) => state.entity.items[itemId])
  if (!item) return null
  return (
    <TableCellWithImage
      start={<ItemImageWithDecoration itemId={itemId} style={photo} />}
      title={item.name}
      body={formatCurrency(price ?? item.price)}
      bodyStyle="semibold"
      {...cellProps}
    />
  )
}
