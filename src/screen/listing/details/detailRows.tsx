import { useTranslation } from 'react-i18next'
import type { TrackEvent } from '@/core/analytics/createTrackEvent'
import { useListingContext } from '@/core/listing/listingContext'
import {
  makeSelectItemBrandWithId,
  makeSelectItemCategoryHierarchyWithId,
  makeSelectItemCategoryWithId,
  makeSelectItemColorWithId,
  makeSelectItemConditionWithId,
  makeSelectItemSizeWithId,
} from '@/core/master/masterSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { Text } from '@/design'
import { useIsAuthenticatedItem, useListingForm, useListingSelector, useMasterEntry } from '../hooks/useListingForm'
import {
  sell_brand_tap,
  sell_category_tap,
  sell_color_tap,
  sell_condition_open_tap,
  sell_size_open_tap,
} from '../listingEvents'
import { makeSelectorIsColorSelectionHidden } from '../state/listingSelectors'
import { DetailRow } from './DetailRow'

type Subject = 'Category' | 'Brand' | 'Condition' | 'Size' | 'Color'

/** Title, placeholder and press of the row for one subject. */
function useRow(subject: Subject, event: TrackEvent<string>) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { id } = useListingContext()
  const key = subject.toLowerCase() as Lowercase<Subject>

  return {
    title: t(`listing:${key}-title`),
    placeholder: t(`listing:${key}-placeholder`),
    onPress() {
      dispatch(event.trackThunk(id))
      navigation.navigate(`Listing${subject}Select`)
    },
  }
}

export function ListingCategory() {
  const names = useMasterEntry(makeSelectItemCategoryHierarchyWithId, 'categoryId').map(({ name }) => name)
  return (
    <DetailRow
      {...useRow('Category', sell_category_tap)}
      value={names.join(' > ')}
      valueAccessibilityLabel={names.join(', ')}
      disabled={useIsAuthenticatedItem()}
    />
  )
}

export function ListingBrand() {
  const { t } = useTranslation()
  const { isLiteListing } = useListingContext()
  const row = { ...useRow('Brand', sell_brand_tap), disabled: useIsAuthenticatedItem() }
  const brand = useMasterEntry(makeSelectItemBrandWithId, 'brandId')
  const isSelected = useListingForm((form) => form.isBrandSelected)
  const name = useListingForm(({ pendingBrand }) =>
    typeof pendingBrand === 'object' ? pendingBrand.name : pendingBrand,
  )

  if (!name) return <DetailRow {...row} value={brand?.name ?? (isSelected ? t('listing:no-brand-not-sure') : '')} />
  const withNote = t('listing:lite-listing.brand-pending-review', { name })
  const note = (
    <Text typography="p4" color="mediumGray">
      {t('listing:brand-pending-review')}
    </Text>
  )
  return <DetailRow {...row} value={isLiteListing ? withNote : name} valueAccessibilityLabel={withNote} note={note} />
}

export function ListingCondition() {
  const condition = useMasterEntry(makeSelectItemConditionWithId, 'conditionId')
  return <DetailRow {...useRow('Condition', sell_condition_open_tap)} value={condition?.name} />
}

export function ListingSize() {
  const row = useRow('Size', sell_size_open_tap)
  const size = useMasterEntry(makeSelectItemSizeWithId, 'sizeId')
  const category = useMasterEntry(makeSelectItemCategoryWithId, 'categoryId')
  return category?.sizeGroupId ? <DetailRow {...row} value={size?.name} /> : null
}

export function ListingColor() {
  const row = useRow('Color', sell_color_tap)
  const color = useMasterEntry(makeSelectItemColorWithId, 'colorId')
  return useListingSelector(makeSelectorIsColorSelectionHidden) ? null : <DetailRow {...row} value={color?.name} />
}

/** The item-specific fields, such as a phone's storage. */
export function ListingDetails() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()

  return useListingForm((form) => form.fieldValues).map(
    ({ field, value }) =>
      field && (
        <DetailRow
          key={field.id}
          title={field.name}
          value={value?.name}
          placeholder={t(field.required ? 'listing:details-placeholder' : 'listing:details-placeholder-optional')}
          onPress={() => navigation.navigate('ListingDetailsSelect', { field })}
        />
      ),
  )
}
