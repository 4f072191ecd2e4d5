/*
 * Lets the seller choose a brand, go without one, or ask for one that isn't listed. Suggestions
 * are fetched on entry and reach the selector through the form. Each choice is written to the form
 * before the screen leads back to the details, and a request first shows an alert.
 */
import { useTranslation } from 'react-i18next'
import { useListingContext } from '@/core/listing/listingContext'
import { BrandSelector } from '@/core/master/brand/BrandSelector'
import type { BrandSelection } from '@/core/master/brand/brandRows'
import { useAppDispatch } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { showAlertOnce } from '@/core/ui/useAlert'
import { ListingPage } from '../form/ListingFrame'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { useListingForm } from '../hooks/useListingForm'
import { sell_brand_list_tap } from '../listingEvents'
import { fetchBrandSuggestions } from '../operations/suggestionOperations'
import { updateBrand } from '../state/listingSlice'
import { ListingDetailEditLargeTitle } from './choiceParts'

export function ListingBrandSelectScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const toForm = useHandleListingNavigation()
  const { id } = useListingContext()
  const suggestedIds = useListingForm((form) => form.brandSuggestions)
  // Runs on entry and again for another listing. The promise is discarded because the result is
  // read from the form, not from this call.
  useEffectWithAutoCleanup(({ dispatchWAC }) => void dispatchWAC(fetchBrandSuggestions(id)), [id])

  // The requested name is stored as pending at once, so the form has it even while the alert is
  // open. Navigation waits for the dismiss button; doing it here would take the seller away from
  // the message.
  function request(name: string) {
    dispatch(updateBrand({ id, brand: { kind: 'pending', name } }))
    showAlertOnce('brand request', {
      title: t('listing:request-brand-dialog.title'),
      message: t('listing:request-brand-dialog.body'),
      dismissButton: { onPress: () => toForm.navigate('details') },
    })
  }

  // A request returns early, as its alert handles the navigation. What is neither a request nor a
  // brand is stored as none, and the tap is tracked for a real brand alone.
  function pick(selection: BrandSelection) {
    if (selection.kind === 'request') return request(selection.name)
    if (selection.kind === 'brand') dispatch(sell_brand_list_tap.trackThunk(id))
    dispatch(
      updateBrand({ id, brand: selection.kind === 'brand' ? { kind: 'id', id: selection.id } : { kind: 'none' } }),
    )
    toForm.navigate('details')
  }

  return (
    <ListingPage>
      <ListingDetailEditLargeTitle title={t('listing:brand-title')} />
      <BrandSelector showIndex showRequestBrand suggestedBrandIds={suggestedIds} onSelect={pick} />
    </ListingPage>
  )
}
