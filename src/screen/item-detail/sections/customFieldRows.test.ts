/*
 * Checks the order of the merged rows and the condition under which dimensions are shown.
 */
import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { customFieldRows } from './customFieldRows'

/**
 * Listed out of display order on purpose: Style and Era have no priority of their own, so they
 * must end up last and still in this order.
 */
const fields = ['Style', 'Color', 'Product Type', 'Era', 'Material'].map((name) => ({ name, value: 'x' }))
const sofa = api.ItemDetail.fromObject({
  packageDimension: { unit: api.ShippingDimensionUnit.INCH, width: 80, length: 35, height: 30 },
  localItemAttributes: { assemblyStatus: api.AssemblyStatus.AssemblyStatus_NOT_ASSEMBLED, exposureHistoryText: 'Pets' },
})

test('facts of furniture and known fields come first, other fields keep their order', () => {
  const rows = customFieldRows(fields, sofa, true)
  expect(rows.map(({ name }) => name).join()).toBe(
    'Dimensions,Assembly,Color,Material,Exposed to,Product Type,Style,Era',
  )
  expect(rows[0]?.value).toBe('80 x 35 x 30 in (W x D x H)')
})

// The same sofa with its parcel measures, but not flagged as bulky.
test('the size of a parcel is not the size of the item', () => {
  expect(customFieldRows([], sofa, false).map(({ name }) => name)).not.toContain('Dimensions')
})
