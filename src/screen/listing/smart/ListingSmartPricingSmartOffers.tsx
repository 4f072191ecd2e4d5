import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { ListDivider, PlatformPressable, spacings, TaggedText, Text } from '@/design'
import { useListingForm } from '../hooks/useListingForm'
import type { SmartOffersState } from '../state/listingState'
import { isFloorWithin, smartOffersAt } from '../state/savedListing'
import { useIsSmartPricingPossible } from './smartPricingHooks'

export function ListingSmartPricingSmartOffers() {
  const price = useListingForm((form) => form.sellItem.price)
  const smartOffers = useListingForm((form) => form.smartOffers)
  const isPossible = useIsSmartPricingPossible(price)
  if (price === 0 || isPossible === undefined) return null
  return (
    <View>
      {isPossible && <SmartPricing price={price} />}
      {smartOffers && <SmartOffers price={price} {...smartOffersAt(price, smartOffers)} />}
    </View>
  )
}

function SmartPricing({ price }: { price: number }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const isOn = useListingForm(
    ({ smartPricing }) => !!smartPricing.isEnabled && isFloorWithin(price, smartPricing.floorPrice),
  )
  const minPrice = useFormatCurrency()(useListingForm((form) => form.smartPricing.floorPrice ?? 0))
  return (
    <Line onPress={() => navigation.navigate('ListingSmartPricingSettings', { price })}>
      <Setting title={t('listing:smart-pricing.title')} isOn={isOn} />
      {isOn && <Hint text={t('listing:smart-pricing.hint', { minPrice })} />}
    </Line>
  )
}

function SmartOffers({ price, combined, config }: SmartOffersState & { price: number }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const { autoAcceptEnabled, autoCounterEnabled, minPrice = 0 } = config
  const isOn = combined ? autoAcceptEnabled && autoCounterEnabled : autoAcceptEnabled || autoCounterEnabled
  const listsRules = isOn && !combined
  const amounts = { minPrice: formatCurrency(minPrice), topPrice: formatCurrency(price) }
  return (
    <Line onPress={() => navigation.navigate('ListingSmartOffersSettings')}>
      <Setting title={t('listing:smart-offers.title')} isOn={listsRules ? undefined : isOn} />
      {isOn && <Hint text={t('listing:smart-offers.hint', amounts)} />}
      {listsRules && (
        <>
          <Setting isRule title={t('listing:smart-offers.accept-good-offers')} isOn={autoAcceptEnabled} />
          <Setting isRule title={t('listing:smart-offers.counter-low-offers')} isOn={autoCounterEnabled} />
        </>
      )}
    </Line>
  )
}

function Line({ children, onPress }: { children: ReactNode; onPress: () => void }) {
  return (
    <>
      <ListDivider />
      <PlatformPressable style={styles.line} onPress={onPress}>
        {children}
      </PlatformPressable>
    </>
  )
}

function Setting({ title, isOn, isRule = false }: { title: string; isOn?: boolean; isRule?: boolean }) {
  const { t } = useTranslation()
  return (
    <View style={styles.setting}>
      <Text typography={isRule ? 'p3' : 'h5'} style={styles.title}>
        {title}
      </Text>
      {isOn !== undefined && (
        <Text typography={isRule ? 'h6' : 'h5'} color="primary">
          {t(isOn ? 'listing:on' : 'listing:off')}
        </Text>
      )}
    </View>
  )
}

const Hint = ({ text }: { text: string }) => <TaggedText typography="p3" color="mediumGray" text={text} />

const styles = StyleSheet.create({
  line: { gap: spacings.micro, padding: spacings.xSmall },
  setting: { flexDirection: 'row', gap: spacings.xSmall },
  title: { flex: 1 },
})
