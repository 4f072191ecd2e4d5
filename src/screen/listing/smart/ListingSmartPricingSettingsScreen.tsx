import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { FormScreen } from '@/core/ui/FormScreen'
import { Divider, FieldNote, Switch, Text, TextButton } from '@/design'
import priceDropArt from '@/design/art/spot-price-drop.svg'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { useListingForm } from '../hooks/useListingForm'
import { sell_smart_pricing_save_tap, sell_smart_pricing_view } from '../listingEvents'
import { incrementSmartPricingViewCount, setSmartPricingIsEnabledDefault } from '../operations/listingPreferences'
import { fetchSmartPriceSuggestion } from '../operations/priceOperations'
import { updateSmartPricing } from '../state/listingSlice'
import {
  ListingSmartHeadline,
  ListingSmartOfferSwitch,
  ListingStartIconSubText,
  MinimumPrice,
} from './SmartSettingsParts'
import {
  useFloorPriceRange,
  useIsSmartPricingInEffect,
  useMinimumPrice,
  useSmartPricingInitialFloorPricing,
} from './smartPricingHooks'

/** From this visit on, the switch turns off without a question. */
const FAMILIAR_VIEW_COUNT = 2

export function ListingSmartPricingSettingsScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const { isEnabled, floor, range, isInRange, toggle, save } = useSmartPricingSettings()
  const isCombined = useListingForm((form) => !!form.smartOffers?.combined)
  const recommended = useListingForm((form) => form.smartPricing.suggestion?.recommendedFloorPrice)
  const title = t('listing:smart-pricing.title')

  const helpLink = (
    <TextButton
      kind="text"
      omitPadding
      title={t('listing:smart-pricing.how-it-works')}
      style={{ alignSelf: isCombined ? 'center' : 'flex-start' }}
      onPress={() => navigation.navigate('ListingSmartPricingHelpPageScreen')}
    />
  )
  const canSave = !isEnabled || (isInRange && !floor.isSettling)

  return (
    <FormScreen
      footer={<TextButton kind="filledPrimary" title={t('common:save')} disabled={!canSave} onPress={save} />}
    >
      <ListingSmartHeadline
        title={title}
        subtext={t('listing:smart-pricing.title-subtext')}
        option={isCombined && <Switch value={isEnabled} accessibilityLabel={title} onValueChange={toggle} />}
      />
      {isCombined ? (
        <>
          <ListingStartIconSubText
            art={priceDropArt}
            title={t('listing:smart-pricing.adjust-price-auto')}
            subtext={t('listing:smart-pricing.adjust-price-auto-subtext-short')}
          />
          {helpLink}
          <Divider />
        </>
      ) : (
        <>
          {helpLink}
          <ListingSmartOfferSwitch
            title={t('listing:smart-pricing.adjust-price-auto')}
            subtext={t('listing:smart-pricing.adjust-price-auto-subtext')}
            switchValue={isEnabled}
            onValueChanged={toggle}
          />
        </>
      )}
      <MinimumPrice amount={floor} disabled={!isEnabled} hasLargeTitle={isCombined}>
        {!isInRange ? (
          <FieldNote
            typography="p3"
            // Until the suggestion has come, the field is empty, which is nobody's error.
            isError={floor.isTyped}
            text={t('listing:set-min-price.recommended-error', {
              min: formatCurrency(range.min),
              max: formatCurrency(range.max),
            })}
          />
        ) : recommended ? (
          <Text typography="h6" color="primary">
            {t('listing:set-min-price.recommended', { amount: formatCurrency(recommended) })}
          </Text>
        ) : null}
      </MinimumPrice>
    </FormScreen>
  )
}

function useSmartPricingSettings() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const form = useHandleListingNavigation()
  const { id } = useListingContext()
  const { price } = useAppRouteParams('ListingSmartPricingSettings')
  const viewCount = useAppSelector((state) => state.listing.settings.smartPricingViewCount)
  const isInEffect = useIsSmartPricingInEffect()
  const [switched, setSwitched] = useState<boolean>()
  const floor = useMinimumPrice(useSmartPricingInitialFloorPricing(price))
  const range = useFloorPriceRange(price)
  const isEnabled = switched ?? isInEffect

  useEffectWithAutoCleanup(({ dispatchWAC }) => void dispatchWAC(fetchSmartPriceSuggestion({ id, price })), [id, price])
  useEffect(() => {
    dispatch(sell_smart_pricing_view.trackThunk(id))
    dispatch(incrementSmartPricingViewCount())
  }, [dispatch, id])

  function toggle() {
    if (isEnabled && viewCount < FAMILIAR_VIEW_COUNT) {
      navigation.navigate('ListingSmartPricingTurnOff', { onTurnOff: () => setSwitched(false) })
    } else setSwitched(!isEnabled)
  }

  function save() {
    if (!navigation.isFocused()) return
    dispatch(setSmartPricingIsEnabledDefault(isEnabled))
    dispatch(updateSmartPricing({ id, isEnabled, floorPrice: floor.value }))
    dispatch(sell_smart_pricing_save_tap.trackThunk(id))
    form.navigate()
  }

  return { isEnabled, floor, range, isInRange: range.min <= floor.value && floor.value <= range.max, toggle, save }
}
