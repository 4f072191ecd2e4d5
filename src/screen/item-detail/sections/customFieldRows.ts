/*
 * Merges the backend's custom fields with facts derived from the item's details into one sorted
 * list. Every row gets a priority, and empty facts are dropped before sorting.
 */
import { t } from '@/locales/i18n'
import { api } from '@/schema/api'

type Field = { name: string; value: string }

/**
 * Shared by fields without a priority of their own. The sort is stable, so they keep the backend's
 * order at the end.
 */
const LAST = 1000
/**
 * Matched by the exact name from the backend. The gaps in the numbers are filled by furnitureRows,
 * which uses 1, 2, 5 and 6.
 */
const serverFieldPriorities = new Map([
  ['Color', 3],
  ['Material', 4],
  ['Product Type', 7],
])

function dimensionsOf({ packageDimension }: api.ItemDetail) {
  // Units other than inches give an empty string, which furnitureRows filters out.
  if (packageDimension?.unit !== api.ShippingDimensionUnit.INCH) return ''
  const { width, length: depth, height } = packageDimension
  return t('item-detail:dimensions-format', { width, depth, height, unit: t('item-detail:dimensions-unit-inch') })
}

function furnitureRows(detail: api.ItemDetail, isBulky: boolean) {
  const { assemblyStatus, numPieces = '', exposureHistoryText = '' } = detail.localItemAttributes ?? {}
  const needsAssembly = assemblyStatus === api.AssemblyStatus.AssemblyStatus_NOT_ASSEMBLED
  return [
    { priority: 1, name: t('item-detail:dimensions-title'), value: isBulky ? dimensionsOf(detail) : '' },
    {
      priority: 2,
      name: t('item-detail:assembly-title'),
      value: needsAssembly ? t('item-detail:assembly-required') : '',
    },
    { priority: 5, name: t('listing:items-in-set-title'), value: numPieces },
    { priority: 6, name: t('item-detail:exposure-history-title'), value: exposureHistoryText },
  ].filter(({ value }) => value !== '')
}

/** The backend's own fields and the facts of furniture, in the order in which they are shown. */
export const customFieldRows = (fields: Field[], detail: api.ItemDetail | undefined, isBulky: boolean): Field[] =>
  [
    ...fields.map(({ name, value }) => ({ name, value, priority: serverFieldPriorities.get(name) ?? LAST })),
    ...(detail ? furnitureRows(detail, isBulky) : []),
  ].sort((a, b) => a.priority - b.priority)
