import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useListingContext } from '@/core/listing/listingContext'
import { PriceBreakdownTable } from '@/core/money/PriceBreakdownTable'
import { useAppDispatch } from '@/core/store/hooks'
import { LoadingStateOverlay, spacings, Text, TextButton } from '@/design'
import { useListingForm, useListingSelector } from '../hooks/useListingForm'
import { fetchSalesFees } from '../operations/priceOperations'
import { makeSelectYouEarn } from '../state/listingSelectors'
import { sumLook, usePriceBreakdownWithFees } from './usePriceBreakdownWithFees'

export function ListingSalesFee() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const hasPrice = useListingForm((form) => form.sellItem.price !== 0)
  const hasFailed = useListingForm((form) => form.hasSalesFeesError)
  const earnings = useListingSelector(makeSelectYouEarn)
  const lines = usePriceBreakdownWithFees({
    listingContextId: id,
    itemsAfterFees: [{ title: t('listing:you-earn'), value: earnings ?? 0, ...sumLook }],
  })

  if (!hasPrice) return null
  if (earnings === undefined && hasFailed) {
    return (
      <View style={[styles.block, styles.failure]}>
        <Text typography="p3" color="mediumGray" style={styles.message}>
          {t('listing:price-edit.earnings-failed')}
        </Text>
        <TextButton
          kind="text"
          size="small"
          omitPadding
          title={t('common:retry')}
          onPress={() => dispatch(fetchSalesFees({ id }))}
        />
      </View>
    )
  }
  return (
    <View style={styles.block}>
      <PriceBreakdownTable data={lines} spacing={spacings.tiny} zeroFormatter={() => t('listing:empty-fee')} />
      {earnings === undefined && <LoadingStateOverlay />}
    </View>
  )
}

const styles = StyleSheet.create({
  block: { paddingHorizontal: spacings.xSmall, paddingBottom: spacings.xSmall },
  failure: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall, paddingTop: spacings.tiny },
  message: { flex: 1 },
})
