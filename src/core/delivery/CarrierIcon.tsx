import { StyleSheet, View } from 'react-native'
import { colors, Icon, Text } from '@/design'
import { api } from '@/schema/api'

/** DHL Express has no id of its own. */
type Carrier = api.ShippingCarrierID | 'dhl_express'

const NAMES = new Map<Carrier | undefined, string>([
  [api.ShippingCarrierID.SHIPPO_USPS, 'USPS'],
  [api.ShippingCarrierID.FEDEX, 'FedEx'],
  [api.ShippingCarrierID.UPS, 'UPS'],
  ['dhl_express', 'DHL'],
])

/** Nothing for an unknown carrier. */
export function CarrierIcon({ class: { shippingCarrierID } }: { class: { shippingCarrierID?: Carrier } }) {
  const name = NAMES.get(shippingCarrierID)
  if (!name) return null
  return (
    <View aria-hidden accessibilityIgnoresInvertColors style={styles.tile}>
      <Icon kind="truck_lg_16" color={colors.primaryDark} />
      <Text typography="h7" color="primaryDark" allowFontScaling={false}>
        {name}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  tile: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    borderWidth: 1,
    borderColor: colors.ultraLightGray,
    backgroundColor: colors.white,
  },
})
