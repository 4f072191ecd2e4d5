import { useAddressFormat, useNameFormat } from '@/core/format/contactHooks'
import { Text } from '@/design'
import type { api } from '@/schema/api'

export function AddressLines({ address }: { address: api.DeliverAddress }) {
  return (
    <>
      <Text typography="h5">{useNameFormat().format(address)}</Text>
      <Text typography="p3" color="mediumGray">
        {useAddressFormat().format(address)}
      </Text>
    </>
  )
}
