/*
 * Shows the choices of a single search facet in a sheet, with a reset button for that facet and
 * the common filter footer. The facet group comes with the route and supplies the title. Sellers
 * have a list body of their own; other facet types share the general one.
 */
import { StyleSheet } from 'react-native'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { spacings } from '@/design'
import { api } from '@/schema/api'
import { SearchFacetListBody } from '../SearchFacetListBody'
import { SearchFacetListResetButton } from '../SearchFacetListResetButton'
import { SearchFacetSellerListBody } from '../SearchFacetSellerListBody'
import { SearchFilterFooter } from '../SearchFilterFooter'

export function SearchFacetBottomSheet() {
  const { searchId, facetGroup } = useAppRouteParams('SearchFacetBottomSheet')
  // Decides the body and the height together: the seller list opens expanded, while other lists
  // let the sheet fit its content. The two height settings are exact opposites, so change them as
  // a pair.
  const isSellers = facetGroup.facetType === api.FacetType.SELLER_IDS

  return (
    <BottomSheetScreen
      title={facetGroup.displayTitle}
      leftButton={<SearchFacetListResetButton group={facetGroup} resultsId={searchId} />}
      headerStyle={styles.header}
      footer={<SearchFilterFooter />}
      expanded={isSellers}
      dynamicContentHeight={!isSellers}
    >
      {isSellers ? (
        <SearchFacetSellerListBody searchContextId={searchId} />
      ) : (
        <SearchFacetListBody facetGroup={facetGroup} searchContextId={searchId} />
      )}
    </BottomSheetScreen>
  )
}

const styles = StyleSheet.create({
  header: { marginBottom: spacings.xSmall },
})
