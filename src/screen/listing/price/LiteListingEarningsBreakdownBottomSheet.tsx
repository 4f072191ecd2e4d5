import { useTranslation } from 'react-i18next'
import { PriceBreakdownEntry } from '@/core/money/PriceBreakdownEntry'
import { PriceBreakdownTable } from '@/core/money/PriceBreakdownTable'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { BottomSheetContent } from '@/core/ui/sheet/BottomSheetContent'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { Divider, spacings } from '@/design'
import { makeSelectYouEarn, selectForm } from '../state/listingSelectors'
import { sumLook, usePriceBreakdownWithFees } from './usePriceBreakdownWithFees'

export function LiteListingEarningsBreakdownBottomSheet() {
  const { t } = useTranslation()
  const { listingContextId: id } = useAppRouteParams('LiteListingEarningsBreakdownBottomSheet')
  const price = useAppSelector((state) => selectForm(state, { id })?.sellItem.price ?? 0)
  const earnings = useMemoizedAppSelector(makeSelectYouEarn, (state, select) => select(state, { id })) ?? 0
  const lines = usePriceBreakdownWithFees({
    listingContextId: id,
    isLiteListing: true,
    itemsBeforeFees: [{ title: t('common:price'), titleTypography: 'p2', value: price }],
  })

  return (
    <BottomSheetScreen title={t('listing:lite-listing.earnings-breakdown')} dynamicContentHeight>
      <BottomSheetContent style={{ gap: spacings.xSmall }}>
        <PriceBreakdownTable data={lines} spacing={spacings.tiny} />
        <Divider />
        <PriceBreakdownEntry item={{ title: t('listing:you-earn'), value: earnings, ...sumLook }} />
      </BottomSheetContent>
    </BottomSheetScreen>
  )
}
