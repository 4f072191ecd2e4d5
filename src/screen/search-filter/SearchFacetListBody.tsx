/*
 * Lists the values of one facet group as checkboxes with their popularity. Checked state is
 * derived from the criteria held in the store for this search, and a press dispatches the toggle
 * that belongs to the group's type, so the row updates through the store.
 */
import { useTranslation } from 'react-i18next'
import { containsCriteria } from '@/core/search/criteria'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import type { api } from '@/schema/api'
import { type Choice, ChoiceList } from './ChoiceList'
import { FACET_TOGGLES, facetSubtitleOf } from './facetKinds'
import { selectFilterCriteria, selectMasterSet } from './filterSelectors'
import { changeFacet } from './operations/filterOperations'

/**
 * The highest number printed as it is: 1000 shows "1000", while 1001 shows the translated maximum
 * text.
 */
const HIGHEST_SHOWN_COUNT = 1000

type Props = { facetGroup: api.FacetGroup; searchContextId: string }

export function SearchFacetListBody({ facetGroup: { facets, facetType }, searchContextId: id }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const master = useAppSelector(selectMasterSet)
  const held = useAppSelector((state) => selectFilterCriteria(state, { id }))
  // Undefined for a facet type without a toggle; its rows still show, but a press does nothing.
  const toggle = FACET_TOGGLES[facetType]

  // The key is the position in the group. A facet without criteria gets no subtitle and stays
  // unchecked.
  const toChoice = ({ title, popularity, criteria }: api.SearchFacet, index: number): Choice => ({
    key: String(index),
    label: title,
    subtitle: criteria ? facetSubtitleOf(facetType, criteria, master) : undefined,
    isChecked: !!criteria && containsCriteria(held, criteria),
    count:
      popularity > HIGHEST_SHOWN_COUNT
        ? t('search:facet-list-popularity-maximum', { maximum: String(HIGHEST_SHOWN_COUNT) })
        : String(popularity),
    onPress: () => criteria && toggle && dispatch(changeFacet(id, toggle(id, criteria))),
  })

  return <ChoiceList choices={facets.map(toChoice)} />
}
