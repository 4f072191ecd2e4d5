import { useTranslation } from 'react-i18next'
import { View } from 'react-native'
import { isLocalCheckout } from '@/core/checkout/checkoutArgs'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { makeSelectDeliverAddress } from '@/core/checkout/deliverySelectors'
import { useAddressFormat, useNameFormat } from '@/core/format/contactHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { InfoListItem, ListDivider, PlatformPressable, Text } from '@/design'
import { useCheckoutSelector } from '../checkoutHooks'

export function CheckoutShipping() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const nameFormat = useNameFormat()
  const addressFormat = useAddressFormat()
  const address = useCheckoutSelector(makeSelectDeliverAddress)
  const hasFailed = useAppSelector((state) => state.address.list.status === 'failed')
  const isFixed = isLocalCheckout(useCheckoutContext().args)

  const body = address ? (
    <>
      <Text typography="p2">{nameFormat.format(address)}</Text>
      <Text typography="p2">{addressFormat.format(address)}</Text>
    </>
  ) : (
    <Text typography="p2" color={hasFailed ? 'negative' : 'mediumGray'}>
      {t(hasFailed ? 'checkout:addresses-failed' : 'checkout:shipping-placeholder')}
    </Text>
  )
  const row = <InfoListItem title={t('checkout:shipping-title')} body={body} end={isFixed ? undefined : 'arrow'} />

  return (
    <View>
      {isFixed ? row : <PlatformPressable onPress={() => navigation.navigate('AddressList')}>{row}</PlatformPressable>}
      <ListDivider />
    </View>
  )
}
