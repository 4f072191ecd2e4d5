import { hierarchyOf, namesOf } from '@/core/master/masterSelectors'
import { t } from '@/locales/i18n'
import { api } from '@/schema/api'

const { ON_SALE, SOLD_OUT } = api.Item.Status

export function summarizeCriteria(
  criteria: api.SearchCriteria,
  master: api.MasterSet,
  formatCurrency: (cents: number) => string,
) {
  const { distance, status } = criteria
  const brands = namesOf(master.itemBrands, criteria.brandId)
  const paths = criteria.categoryId.map((id) => hierarchyOf(master.itemCategories, id).map(({ name }) => name))

  const filters = (pathSeparator: string) =>
    listed([
      criteria.authenticity.includes(api.Authenticity.LUX) && t('common:authenticated'),
      ...brands,
      ...paths.map((path) => path.join(pathSeparator)),
      distance > 0 && t('common:meetup-distance-limit-format', { distance }),
      ...namesOf(master.itemSizes, criteria.sizeId),
      priceRange(criteria, formatCurrency),
      ...namesOf(master.itemConditions, criteria.conditionId),
      ...namesOf(master.itemColors, criteria.colorId),
      criteria.shippingPayerId.includes(api.ShippingPayer.Id.SELLER) && t('common:free-shipping'),
      ...status.map((value) => (value === ON_SALE ? t('common:for-sale') : value === SOLD_OUT && t('common:sold'))),
      criteria.shippingType.includes(api.ShippingType.LOCAL_DELIVERY) && t('common:vendaro-local'),
      criteria.sellerId.length > 0 && t('search:seller-count', { count: criteria.sellerId.length }),
      ...criteria.customFacets.flatMap(({ facetValues }) => facetValues),
      criteria.withCouponOnly && t('search-filter:has-coupon'),
      ...criteria.hashtags.map((hashtag) => `#${hashtag}`),
    ]) || t('search:any-filter')

  return {
    title: criteria.keyword || listed([paths.at(-1)?.at(-1), brands.at(-1)]) || t('search:no-keyword-specified'),
    subtitle: filters(' > '),
    accessibilityLabel: filters(' '),
  }
}

function priceRange({ minPrice, maxPrice }: api.SearchCriteria, formatCurrency: (cents: number) => string) {
  if (minPrice && maxPrice) return `${formatCurrency(minPrice)} - ${formatCurrency(maxPrice)}`
  if (minPrice) return t('search:price-from', { price: formatCurrency(minPrice) })
  return maxPrice > 0 && t('search:price-up-to', { price: formatCurrency(maxPrice) })
}

const listed = (entries: (string | false | undefined)[]) => entries.filter(Boolean).join(', ')
