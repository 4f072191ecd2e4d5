import { api } from '../../src/schema/api.ts'
import type { Viewer } from '../frame/routing.ts'
import { DAY, now } from '../frame/time.ts'
import type { ItemRow } from '../items/items.ts'
import { categoryPath } from '../master/categories.ts'
import { art } from '../pictures/addresses.ts'
import { formatPrice } from '../wallet/wallet.ts'

export function warrantyPlansOf({ url }: Pick<Viewer, 'url'>, { categoryId, price, sold }: ItemRow) {
  if (categoryPath(categoryId)[0]?.name !== 'Electronics') return []
  const iconUrl = url(art('spot-shield'))
  const plan = new api.WarrantyPlan({
    message: `Cover repairs for a year, for ${formatPrice(Math.max(499, Math.round(price * 0.08)))}.`,
    purchaseUrl: url('/protection-plan'),
    vendor: new api.WarrantyVendor({ name: 'Mendwell', iconUrl, smallIconUrl: iconUrl }),
    purchaseDeadline: (sold ?? now()) + 30 * DAY,
  })
  return [plan]
}
