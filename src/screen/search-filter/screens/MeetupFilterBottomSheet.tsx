/*
 * Shows the meetup filter as a sheet of its own, outside the full search filter. The route
 * supplies the distances on offer and the mode, and useMeetupFilter holds the ZIP code state that
 * the content works on. The mode decides whether a reset button appears: just a search facet has a
 * group to reset. The sheet shows as loading while a ZIP code or an address is being checked.
 */
import { useTranslation } from 'react-i18next'
import { getTabs } from '@/core/api/endpoints/home'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { BottomSheetContent } from '@/core/ui/sheet/BottomSheetContent'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { useMeetupFilter } from '../hooks/useMeetupFilter'
import { MeetupFilterContent } from '../MeetupFilterContent'
import { SearchFacetListResetButton } from '../SearchFacetListResetButton'

export function MeetupFilterBottomSheet() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { distances, meetupFilterContentMode: mode } = useAppRouteParams('MeetupFilterBottomSheet')
  // Runs when the dialog about an ineligible address is dismissed: the sheet closes, and the tabs
  // are requested.
  const filter = useMeetupFilter(mode, () => {
    navigation.goBack()
    dispatch(getTabs())
  })

  return (
    <BottomSheetScreen
      title={t('meetup:filter-bottom-sheet.title')}
      leftButton={
        mode.type === 'search-facet' && <SearchFacetListResetButton group={mode.facetGroup} resultsId={mode.id} />
      }
      isLoading={filter.isProcessingZipCodeChanges}
      dynamicContentHeight
    >
      <BottomSheetContent noHorizontalPadding>
        <MeetupFilterContent filter={filter} distances={distances} />
      </BottomSheetContent>
    </BottomSheetScreen>
  )
}
