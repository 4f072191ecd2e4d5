import { StyleSheet } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { Image, startSizes, TableCellWithImage, Text } from '@/design'

type Props = { name: string; price: number }

export function CheckoutLuxMainItem({ name, imageUrl, price }: Props & { imageUrl: string }) {
  const picture = (
    <Image source={{ uri: imageUrl }} urlTemplate="none" accessibilityLabel={name} style={styles.picture} />
  )
  return <TableCellWithImage startSize="small" start={picture} title={name} body={<Price price={price} />} />
}

export function CheckoutLuxOptionItem({ name, price }: Props) {
  return <TableCellWithImage startSize="small" title={name} body={<Price price={price} />} />
}

function Price({ price }: Pick<Props, 'price'>) {
  return <Text typography="h4">{useFormatCurrency()(price)}</Text>
}

const styles = StyleSheet.create({
  picture: { width: startSizes.small, height: startSizes.small },
})
