/*
 * Checks that `checksumOfShown` overlooks differences that the wire format does not keep, and no
 * others.
 */
import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { checksumOfShown } from './checksum'

test('a checksum is the same for what reads the same on the wire, and for nothing else', () => {
  const address = new api.DeliverAddress({ id: 7, address1: 'Rúa Nova 1 🏠', isDefault: false })
  const received = api.DeliverAddress.decode(api.DeliverAddress.encode(address).finish())
  // Fields that are `false`, `null` or empty count as unset, and the order of fields does not
  // matter.
  const same = [address, received, { address2: null, city: '', address1: address.address1, id: 7 }]
  expect(new Set(same.map(checksumOfShown)).size).toBe(1)

  // Names, values and list order all count. The set is as large as the list only if no two
  // checksums are equal.
  const others = [{ price: 60 }, { price: 600 }, { count: 60 }, { list: [1, 2] }, { list: [2, 1] }, { list: [] }]
  expect(new Set(others.map(checksumOfShown)).size).toBe(others.length)
})
