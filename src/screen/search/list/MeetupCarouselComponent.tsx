/*
 * Shows a carousel of meetup items among the search results, with a title, the location and a
 * button to see all. The exported component unpacks the carousel from a general list component,
 * and the inner one draws it. Every press is reported before it acts: the location opens the
 * meetup filter, a tile opens its item, and the button applies the carousel's own criteria to this
 * search or to a new one.
 */
import { memo, useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { MeetupLocationTitle } from '@/core/delivery/MeetupLocationTitle'
import { NUMBER_OF_DS_GRID_COLUMNS } from '@/core/item/tile/GridItemListRow'
import { ItemTile } from '@/core/item/tile/ItemTile'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useNavigateToMeetupFilterBottomSheet } from '@/core/search/chips/facetHooks'
import { isCriteriaIdentical } from '@/core/search/criteria'
import { useSearchContext } from '@/core/search/searchContext'
import {
  search_result_meetup_carousel_item_tap,
  search_result_meetup_carousel_location_component_tap,
  search_result_meetup_carousel_see_all_tap,
  search_result_meetup_carousel_view,
} from '@/core/search/searchEvents'
import { selectCriteria } from '@/core/search/state/searchSelectors'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { AttributedString, Divider, spacings, TextButton, useGrids } from '@/design'
import { api } from '@/schema/api'
import { Strip } from './Strip'

/**
 * A list component without a meetup carousel draws nothing, so the caller needn't check its kind
 * first.
 */
export const ItemListComponent = memo(function ItemListComponent({
  itemListComponent,
}: {
  itemListComponent: api.ItemListComponent
}) {
  const carousel = itemListComponent.component?.meetupCarouselComponent
  return carousel ? <MeetupCarouselComponent carousel={carousel} /> : null
})

function MeetupCarouselComponent({ carousel }: { carousel: api.ItemListComponent.MeetupCarousel }) {
  const { t } = useTranslation()
  const { id } = useSearchContext()
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { navigateToMeetupFilterBottomSheet } = useNavigateToMeetupFilterBottomSheet()

  // Reports the view once per mount, and again if the search id changes. As a hook it has to stand
  // above the early return.
  useEffect(() => {
    dispatch(search_result_meetup_carousel_view.trackThunk({ id }))
  }, [dispatch, id])

  const { title, subTitle, searchCriteria, locationText, itemIds } = carousel
  // If one of these parts is absent, the whole section is left out, dividers included. Below this
  // line the values are known to exist, which the markup relies on.
  if (!title || !subTitle || !searchCriteria || !locationText) return null

  function changeLocation() {
    dispatch(search_result_meetup_carousel_location_component_tap.trackThunk())
    navigateToMeetupFilterBottomSheet()
  }

  // Takes the criteria as an argument, because TypeScript doesn't carry the check above into a
  // nested function declaration.
  function seeAll(criteria: api.SearchCriteria) {
    dispatch(search_result_meetup_carousel_see_all_tap.trackThunk({ id }))
    // Criteria that count as identical to the current ones are written into this search, so no
    // second screen for the same search is stacked on top. Others open a result screen of their
    // own, and this one keeps its criteria. The current criteria are read from the store at the
    // press, so the carousel doesn't render again when they change.
    if (isCriteriaIdentical(selectCriteria(store.getState(), id), criteria)) {
      dispatch(searchActions.updateCriteria({ id, criteria }))
    } else {
      navigation.push('SearchResult', { criteria, searchType: api.TrackRequest.SearchType.SEARCH_MEETUP_CAROUSEL })
    }
  }

  return (
    <View style={styles.section}>
      <Divider width="thick" />
      <View style={styles.inset}>
        <AttributedString value={title} typography="h3" accessibilityRole="header" numberOfLines={1} />
        <AttributedString value={subTitle} typography="p3" numberOfLines={1} />
        <MeetupLocationTitle locationText={locationText} style={styles.location} onPress={changeLocation} />
      </View>
      <Strip>
        {itemIds.map((itemId) => (
          <MeetupCarouselItem key={itemId} itemId={itemId} />
        ))}
      </Strip>
      <View style={styles.inset}>
        <TextButton
          kind="filledGray"
          size="small"
          title={t('search:item-list-component.meetup-carousel.cta-title-format', {
            distance: searchCriteria.distance,
          })}
          onPress={() => seeAll(searchCriteria)}
        />
      </View>
      <Divider width="thick" />
    </View>
  )
}

/**
 * Gives the tile a fixed width taken from the grid, with the column constant that comes from the
 * grid's list rows. It is a component of its own, so each tile has its own press handler and
 * reports its own item id.
 */
function MeetupCarouselItem({ itemId }: { itemId: string }) {
  const { id } = useSearchContext()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const width = useGrids().width(NUMBER_OF_DS_GRID_COLUMNS)

  function open() {
    dispatch(search_result_meetup_carousel_item_tap.trackThunk({ id, itemId }))
    const source = { additionalSources: ['Search', 'MeetupCarousel'], numberOfPreviousScreensToTrack: 2 }
    navigation.push('ItemDetail', { itemId, source })
  }

  return <ItemTile canUseFullBleed itemId={itemId} style={{ width }} onPress={open} />
}

/**
 * Only the text and the button are inset. The strip lies outside `inset`, so it can use the full
 * width of the section.
 */
const styles = StyleSheet.create({
  section: { gap: spacings.xSmall, paddingVertical: spacings.nano },
  inset: { paddingHorizontal: spacings.xSmall },
  location: { marginTop: spacings.xxSmall },
})
