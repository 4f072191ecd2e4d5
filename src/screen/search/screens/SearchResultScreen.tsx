import { StyleSheet, View } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { FloatingArea } from '@/core/ui/floating/FloatingArea'
import { useFloatingAnimationIgnoreToasts } from '@/core/ui/floating/useFloatingAnimation'
import { useHandleScroll } from '@/core/ui/floating/useHandleScroll'
import { Spacer } from '@/design'
import { ResultFacetGroups } from '../header/ResultFacetGroups'
import { SearchResultAnimatedHeader, useSlidingHeader } from '../header/SearchResultAnimatedHeader'
import { SearchResultHashtagSummary } from '../header/SearchResultHashtagSummary'
import { SearchResult } from '../list/SearchResult'
import { isSavedSearchRoute } from '../routes'
import { SaveSearchFloatingActionButton } from '../saving/SaveSearchFloatingActionButton'
import { SaveSearchSwitch } from '../saving/SaveSearchSwitch'
import { SeeNewItems } from '../saving/SeeNewItems'
import { SearchResultFrame } from './SearchResultFrame'

type SearchResultHeaderType = 'fixedToTop' | 'animated' | 'alwaysVisible'

const ALWAYS_VISIBLE_VARIANT = 3

function prepareSearchResultHeaderType(isSavedSearch: boolean, variant: number): SearchResultHeaderType {
  if (isSavedSearch) return 'fixedToTop'
  return variant === ALWAYS_VISIBLE_VARIANT ? 'alwaysVisible' : 'animated'
}

export function SearchResultScreen() {
  const route = useAppRoute('SearchResult')
  const variant = useExperiment('app-intro-saved-search-float-cta')
  const isSavedSearch = isSavedSearchRoute(route.params.searchType)
  const headerType = prepareSearchResultHeaderType(isSavedSearch, variant)
  const hasSaveButton = variant >= BaseExperimentVariant.EXPERIMENT
  const header = useSlidingHeader()
  // Its toasts stand above the button, so the button stays where it is.
  const saveButton = useHandleScroll({ useFloatingAnimation: useFloatingAnimationIgnoreToasts })

  const savedSearchHeader = (
    <>
      <ResultFacetGroups />
      {!hasSaveButton && <SaveSearchSwitch />}
    </>
  )

  return (
    <SearchResultFrame route={route}>
      {headerType !== 'animated' && <SearchResultHashtagSummary />}
      {headerType === 'alwaysVisible' && <ResultFacetGroups />}
      <View style={styles.body}>
        <SearchResult
          searchType={route.params.searchType}
          header={isSavedSearch ? savedSearchHeader : undefined}
          coveredHeight={headerType === 'animated' ? header.height : 0}
          onScroll={(event) => {
            header.onScroll(event)
            saveButton.handleOnScroll(event)
          }}
        />
        {isSavedSearch && <SeeNewItems />}
        {hasSaveButton && (
          <FloatingArea bounceValue={saveButton.bounceValue}>
            <SaveSearchFloatingActionButton />
          </FloatingArea>
        )}
        {headerType === 'animated' && (
          <SearchResultAnimatedHeader header={header}>
            <SearchResultHashtagSummary />
            <ResultFacetGroups />
            <Spacer spacing="micro" />
          </SearchResultAnimatedHeader>
        )}
      </View>
    </SearchResultFrame>
  )
}

const styles = StyleSheet.create({
  body: { flex: 1, overflow: 'hidden' },
})
