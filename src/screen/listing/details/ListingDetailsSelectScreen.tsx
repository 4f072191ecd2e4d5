/*
 * Lets the seller pick a value for one detail field from a paged, searchable list. A picked value
 * is stored in the form and may bring a next field, which opens on another instance of this
 * screen; the last one leads back to the details. On the first field similar products can be
 * offered above the list as a shortcut. The rows come from the form's state, which a debounced
 * search fills.
 */
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { PagedListView } from '@/core/ui/list/PagedListView'
import { usePagedList } from '@/core/ui/list/usePagedList'
import { ListDivider, LoadingStateOverlay, SearchBar, useHorizontalMargin } from '@/design'
import { ListingPage } from '../form/ListingFrame'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { useListingForm } from '../hooks/useListingForm'
import { searchFieldValues } from '../operations/suggestionOperations'
import { selectForm } from '../state/listingSelectors'
import { updateFieldValue } from '../state/listingSlice'
import type { ValueWithNextField } from '../state/listingState'
import { Choice, ListingDetailEditLargeTitle, NoMatch } from './choiceParts'
import { SimilarSkus, usePickSimilarSku } from './SimilarSkus'

/**
 * Milliseconds without a change in the text before a search starts.
 */
const TYPING_PAUSE_MS = 300

export function ListingDetailsSelectScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const toForm = useHandleListingNavigation()
  const { id } = useListingContext()
  const { field } = useAppRouteParams('ListingDetailsSelect')
  const [text, setText] = useState('')
  const list = useFieldValues(field.id, text.trim())
  // Finds the value stored for this field, to mark it in the list; undefined if none has been
  // chosen.
  const selectedId = useListingForm((form) => form.fieldValues.find((entry) => entry.field?.id === field.id)?.value?.id)
  const skus = useListingForm((form) => form.tavrineReskoSuggestions?.similarSkus) ?? []
  // Hides the products once the seller prefers to list by hand. It is state of this screen
  // instance, so it isn't stored with the form.
  const [listsManually, setListsManually] = useState(false)
  // While a picked product is being applied, an overlay covers the list.
  const { isApplying, pickSku } = usePickSimilarSku()
  // A product answers all fields, so it is offered with the first.
  const offersSkus = skus.length > 0 && !field.parentValueId && !listsManually && !text

  // Receives the whole row because the next field comes with the value, not with the current
  // field.
  function pick({ value, nextField }: ValueWithNextField) {
    // A second tap while the next screen is opening would store a value and push again; the focus
    // check stops it.
    if (!value || !navigation.isFocused()) return
    // Stored before navigating, together with the next field, with null turned into undefined.
    dispatch(updateFieldValue({ id, field, value, nextField: nextField ?? undefined }))
    // Pushes rather than navigates, so each field in the chain keeps its own screen and back
    // returns to the one before.
    if (nextField) navigation.push('ListingDetailsSelect', { field: nextField })
    else toForm.navigate('details')
  }

  return (
    <ListingPage>
      <ListingDetailEditLargeTitle title={field.name} />
      <SearchBar
        value={text}
        placeholder={t('accessibility:search')}
        style={useHorizontalMargin()}
        onChangeText={setText}
      />
      <PagedListView
        list={list}
        canPull={false}
        keyOf={({ value }) => value?.id ?? ''}
        renderRow={(row) =>
          row.value && (
            <Choice name={row.value.name} isSelected={row.value.id === selectedId} onPress={() => pick(row)} />
          )
        }
        ListHeaderComponent={
          offersSkus ? (
            <SimilarSkus skus={skus} onPick={pickSku} onListManually={() => setListsManually(true)} />
          ) : undefined
        }
        ItemSeparatorComponent={ListDivider}
        contentContainerStyle={{ paddingBottom: useSafeAreaInsets().bottom }}
        empty={<NoMatch text={t('listing:details-no-match')} />}
      />
      {isApplying && <LoadingStateOverlay />}
    </ListingPage>
  )
}

/**
 * Separates what is typed from what is searched for. The keyword starts as the typed text, so the
 * first load doesn't wait for the pause.
 */
function useFieldValues(fieldId: string, typed: string) {
  const { id } = useListingContext()
  const [keyword, setKeyword] = useState(typed)
  // Each change cancels the timer of the one before: typing "bl" and then "blue" within 300 ms
  // searches for "blue" alone. The cleanup also stops the timer when the screen goes away.
  useEffect(() => {
    const timer = setTimeout(() => setKeyword(typed), TYPING_PAUSE_MS)
    return () => clearTimeout(timer)
  }, [typed])

  return usePagedList({
    subject: keyword,
    // Choices are kept per field, under a key such as "field 7" for id 7, so several screens of
    // the chain can hold their lists side by side. A missing form gives undefined.
    select: (state) => selectForm(state, { id })?.fieldChoices[`field ${fieldId}`],
    // Sends the same keyword that serves as the list's subject, and the start key for the page
    // wanted.
    load: (startKey) => searchFieldValues({ id, fieldId, keyword, startKey }),
  })
}
