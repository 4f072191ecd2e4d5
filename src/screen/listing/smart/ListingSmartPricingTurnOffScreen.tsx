import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { FormScreen } from '@/core/ui/FormScreen'
import { Illustration, TextButton, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import priceDropArt from '@/design/art/spot-price-drop.svg'

export function ListingSmartPricingTurnOffScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { onTurnOff } = useAppRouteParams('ListingSmartPricingTurnOff')
  const leave = () => navigation.isFocused() && navigation.goBack()

  function turnOff() {
    onTurnOff()
    leave()
  }

  return (
    <FormScreen
      contentStyle={{ justifyContent: 'center' }}
      footer={
        <>
          <TextButton kind="filledPrimary" title={t('listing:smart-pricing.keep-on')} onPress={leave} />
          <TextButton kind="text" title={t('listing:smart-pricing.turn-off')} onPress={turnOff} />
        </>
      }
    >
      <ZeroState
        top={<Illustration source={priceDropArt} size={ZERO_STATE_TOP_SIZE} />}
        headline={t('listing:smart-pricing.turn-off-question')}
        body={t('listing:smart-pricing.increase-sales-adjust-price')}
      />
    </FormScreen>
  )
}
