/*
 * Shows the meetup part of the search filter inside the bottom sheet. One filter object from
 * `useMeetupFilter` feeds both the content and the sheet around it. Its busy state goes up through
 * the context as the sheet's loading state, and its disabled state goes into a footer that this
 * screen lends to the sheet while it has focus. A press on that footer saves the zip code first
 * and closes the sheet only if the save gives a truthy result.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect } from 'react'
import { distancesOf, selectDistanceGroup } from '@/core/search/state/searchSelectors'
import { useAppSelector } from '@/core/store/hooks'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { useMeetupFilter } from '../hooks/useMeetupFilter'
import { MeetupFilterContent } from '../MeetupFilterContent'
import { SearchFilterFooter } from '../SearchFilterFooter'
import { useSearchFilterContext } from '../searchFilterContext'

export function SearchFilterBottomSheetMeetup() {
  const { searchId, close, setFooter, setIsLoading } = useSearchFilterContext()
  const distances = distancesOf(useAppSelector((state) => selectDistanceGroup(state, searchId)))
  const filter = useMeetupFilter({ type: 'search-filter', id: searchId }, close)
  const { isProcessingZipCodeChanges, isFooterButtonDisabled } = filter
  // Held in a ref so that the footer's press handler runs the latest closure without the footer
  // being set again whenever `filter` changes.
  const saveAndClose = useAutoUpdatedRef(async () => (await filter.saveZipCode()) && close())

  useEffect(() => {
    setIsLoading(isProcessingZipCodeChanges)
    // Also runs when the screen unmounts in the middle of processing, so the sheet is not left
    // loading.
    return () => setIsLoading(false)
  }, [isProcessingZipCodeChanges, setIsLoading])

  // The callback must keep its identity between renders. A new one each time would make the focus
  // effect set a new footer element after every render.
  useFocusEffect(
    useCallback(() => {
      setFooter(<SearchFilterFooter disabled={isFooterButtonDisabled} onPress={() => saveAndClose.current()} />)
      // On blur the sheet gets its own footer back, so the zip code button does not stay under
      // another screen.
      return () => setFooter(undefined)
    }, [isFooterButtonDisabled, saveAndClose, setFooter]),
  )

  return (
    <BottomSheetScrollView
      noTopPadding
      noHorizontalPadding
      keyboardShouldPersistTaps="handled"
      focusHook={useFocusEffect}
    >
      <MeetupFilterContent filter={filter} distances={distances} />
    </BottomSheetScrollView>
  )
}
