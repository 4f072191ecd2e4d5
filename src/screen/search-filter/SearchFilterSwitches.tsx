/*
 * Shows the yes-or-no filters of a search as switches. Each position is computed from the
 * criteria, and flipping a switch dispatches a toggle action for that search, after which the new
 * position arrives through the store.
 */
import { useTranslation } from 'react-i18next'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppSelector } from '@/core/store/hooks'
import { ListDivider, ListItem, Switch, Text } from '@/design'
import { api } from '@/schema/api'
import { useSearchFilter } from './hooks/useSearchFilter'

export function SearchFilterSwitches() {
  const { t } = useTranslation()
  // The handlers ignore the value the switch reports, since the actions are toggles that take just
  // the search id. Dispatching one twice for a single flip would therefore not be harmless.
  const { id, criteria, change } = useSearchFilter()
  // Controls only whether the local delivery row is shown; hiding it doesn't change the criteria.
  const isLocalAvailable = useAppSelector((state) => state.search.isLocalAvailable)

  return (
    <>
      <SearchFilterSwitch
        title={t('search-filter:has-coupon')}
        value={criteria.withCouponOnly}
        onValueChange={() => change(searchActions.toggleWithCouponOnly(id))}
      />
      <SearchFilterSwitch
        title={t('search-filter:shipping-free-title')}
        value={criteria.shippingPayerId.includes(api.ShippingPayer.Id.SELLER)}
        onValueChange={() => change(searchActions.toggleShippingFree(id))}
      />
      {isLocalAvailable && (
        <SearchFilterSwitch
          title={t('search-filter:local-title')}
          value={criteria.shippingType.includes(api.ShippingType.LOCAL_DELIVERY)}
          onValueChange={() => change(searchActions.toggleLocal(id))}
        />
      )}
      <SearchFilterSwitch
        title={t('search-filter:authenticity-title')}
        value={criteria.authenticity.includes(api.Authenticity.LUX)}
        onValueChange={() => change(searchActions.toggleAuthenticity(id))}
      />
    </>
  )
}

/**
 * The title is drawn apart from the switch, so it is repeated as the accessibility label. The
 * remaining props, value and onValueChange, go to the switch unchanged.
 */
function SearchFilterSwitch({ title, ...props }: { title: string; value: boolean; onValueChange: () => void }) {
  return (
    <>
      <ListItem
        bodyContent={<Text typography="h6">{title}</Text>}
        endContent={<Switch accessibilityLabel={title} {...props} />}
      />
      <ListDivider />
    </>
  )
}
