import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { PlatformPressable, spacings, Text, useHorizontalPadding } from '@/design'
import { useListingForm, useListingSelector } from '../hooks/useListingForm'
import { usePriceValidation } from '../hooks/usePriceValidation'
import { makeSelectYouEarn } from '../state/listingSelectors'

export function ListingPrice() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const price = useListingForm((form) => form.sellItem.price)
  const { errorMessage: error } = usePriceValidation({ price, earnings: useListingSelector(makeSelectYouEarn) })
  const value = useFormatCurrency()(price)

  return (
    <PlatformPressable
      accessibilityLabel={
        error ? t('listing:a11y.price.error', { value, error }) : t('listing:a11y.price.label', { value })
      }
      accessibilityHint={t('listing:a11y.price.hint')}
      style={[styles.area, useHorizontalPadding()]}
      onPress={() => navigation.navigate('ListingPriceEdit')}
    >
      <View aria-hidden style={styles.row}>
        <Text typography="p2">{t('listing:price-title')}</Text>
        <Text typography="h4" color={error ? 'negative' : price === 0 ? 'mediumGray' : 'darkGray'}>
          {value}
        </Text>
      </View>
      {error !== undefined && (
        <Text aria-hidden typography="p3" color="negative">
          {error}
        </Text>
      )}
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  area: { gap: spacings.micro, paddingVertical: spacings.xSmall },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
})
