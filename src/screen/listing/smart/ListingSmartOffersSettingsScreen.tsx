import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppDispatch } from '@/core/store/hooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { Divider, ErrorText, Switch, TextButton } from '@/design'
import tagArt from '@/design/art/spot-tag.svg'
import thumbArt from '@/design/art/spot-thumb.svg'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { useListingForm } from '../hooks/useListingForm'
import * as events from '../listingEvents'
import { updateSmartOffers } from '../state/listingSlice'
import { offerRulesOff } from '../state/listingState'
import { smartOffersAt } from '../state/savedListing'
import {
  ListingSmartHeadline,
  ListingSmartOfferSwitch,
  ListingStartIconSubText,
  MinimumPrice,
} from './SmartSettingsParts'
import { useMinimumPrice } from './smartPricingHooks'

const RULES = [
  {
    rule: 'autoAcceptEnabled',
    key: 'accept-good-offers',
    art: thumbArt,
    turnOn: events.sell_smart_offer_accept_good_offer_turnon_tap,
    turnOff: events.sell_smart_offer_accept_good_offer_turnoff_tap,
  },
  {
    rule: 'autoCounterEnabled',
    key: 'counter-low-offers',
    art: tagArt,
    turnOn: events.sell_smart_offer_counter_low_offer_turnon_tap,
    turnOff: events.sell_smart_offer_counter_low_offer_turnoff_tap,
  },
] as const

export function ListingSmartOffersSettingsScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const formatCurrency = useFormatCurrency()
  const form = useHandleListingNavigation()
  const { id } = useListingContext()
  const price = useListingForm((form) => form.sellItem.price)
  const { combined, config } = smartOffersAt(price, useListingForm((form) => form.smartOffers) ?? offerRulesOff())
  const minPrice = useMinimumPrice(config.minPrice ?? 0)
  const [rules, setRules] = useState(() => {
    const { autoAcceptEnabled, autoCounterEnabled } = config
    return combined ? both(autoAcceptEnabled && autoCounterEnabled) : { autoAcceptEnabled, autoCounterEnabled }
  })
  const isOn = rules.autoAcceptEnabled || rules.autoCounterEnabled
  const title = t('listing:smart-offers.title')
  useViewEvent(events.sell_smart_offer_view)

  function switchBoth(value: boolean) {
    dispatch((value ? events.sell_smart_offer_turnon_tap : events.sell_smart_offer_turnoff_tap).trackThunk())
    setRules(both(value))
  }

  function save() {
    dispatch(updateSmartOffers({ id, config: { ...rules, minPrice: minPrice.value } }))
    form.navigate()
  }

  const isTooHigh = isOn && minPrice.value >= price
  const canSave = !isOn || (minPrice.value > 0 && !isTooHigh && !minPrice.isSettling)
  return (
    <FormScreen
      footer={<TextButton kind="filledPrimary" title={t('common:save')} disabled={!canSave} onPress={save} />}
    >
      <ListingSmartHeadline
        title={title}
        subtext={t('listing:smart-offers.title-subtext')}
        option={combined && <Switch value={isOn} accessibilityLabel={title} onValueChange={switchBoth} />}
      />
      {RULES.map(({ rule, key, art, turnOn, turnOff }) => {
        const texts = { title: t(`listing:smart-offers.${key}`), subtext: t(`listing:smart-offers.${key}-subtext`) }
        if (combined) return <ListingStartIconSubText key={key} art={art} {...texts} />
        const change = (value: boolean) => {
          dispatch((value ? turnOn : turnOff).trackThunk())
          setRules({ ...rules, [rule]: value })
        }
        return <ListingSmartOfferSwitch key={key} {...texts} switchValue={rules[rule]} onValueChanged={change} />
      })}
      <Divider />
      <MinimumPrice amount={minPrice} disabled={!isOn} hasLargeTitle={combined}>
        {isTooHigh && <ErrorText>{t('listing:set-min-price.too-high', { price: formatCurrency(price) })}</ErrorText>}
      </MinimumPrice>
    </FormScreen>
  )
}

const both = (isOn: boolean) => ({ autoAcceptEnabled: isOn, autoCounterEnabled: isOn })
