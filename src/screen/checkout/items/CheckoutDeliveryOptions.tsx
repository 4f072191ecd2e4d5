import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useCheckoutContext } from '@/core/checkout/checkoutContext'
import { localOptionOf } from '@/core/checkout/checkoutState'
import { type CheckoutDeliveryOption, makeSelectCheckoutDeliveryOption } from '@/core/checkout/deliverySelectors'
import { HowItWorksLink, TargetScreen } from '@/core/delivery/HowItWorksLink'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { isShippingCoupon } from '@/core/item/itemSelectors'
import { FormerPrice, PriceText } from '@/core/money/PriceText'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { colors, Frame, Icon, Image, spacings, Text, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'
import { useCheckoutState } from '../checkoutHooks'

type Props = { index: number; coupon?: api.Coupon }
type Line = { title: string; eta?: string; prediscountPrice?: string; localDeliveryPartner?: api.LocalDeliveryPartner }

const movesFurniture = (partner: api.LocalDeliveryPartner | undefined) =>
  partner?.partner === api.LocalPartner.LOCAL_DOLLY

export function CheckoutDeliveryOptions({ index, coupon }: Props) {
  const { id } = useCheckoutContext()
  const margin = useHorizontalMargin()
  const option = useMemoizedAppSelector(makeSelectCheckoutDeliveryOption, (state, select) =>
    select(state, { id, index }),
  )
  const line = useDeliveryLine(option, coupon)
  if (!option) return null

  return (
    <View style={[styles.block, margin]}>
      {option.type === 'standard' && option.params.editable ? (
        <Frame contentContainerStyle={styles.framed}>
          <DeliveryOption {...line} prediscountPrice={undefined} />
          <Icon kind="down_24" color={colors.lightGray} />
        </Frame>
      ) : (
        <DeliveryOption {...line} />
      )}
    </View>
  )
}

function useDeliveryLine(option: CheckoutDeliveryOption | undefined, coupon: api.Coupon | undefined): Line {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const { deliveryPartner: partner, shippingPrice } = useCheckoutState(localOptionOf) ?? {}

  if (option?.type === 'local') {
    const title =
      partner?.name && shippingPrice !== undefined
        ? t('checkout:delivery-option-local-furniture', {
            title: t('checkout:delivery-options-local-with-partner', { partner: partner.name }),
            fee: option.isFree ? t('checkout:free') : formatCurrency(shippingPrice),
          })
        : t('checkout:delivery-options-local')
    const eta = movesFurniture(partner) ? undefined : t('checkout:delivery-options-local-eta')
    return { title, eta, localDeliveryPartner: partner }
  }

  const params = option?.type === 'standard' ? option.params : undefined
  const eta = params?.eta && t('checkout:delivery-options-eta', { eta: params.eta })
  if (!params?.requestClassDisplayName || params.shippingFee === undefined)
    return { title: t('common:free-shipping'), eta }

  const { shippingFee, requestClassDisplayName } = params
  const discount = coupon && isShippingCoupon(coupon) && !coupon.isOnlyValidForLocal ? coupon.returnValue : 0
  const fee = discount >= shippingFee ? t('checkout:free') : formatCurrency(shippingFee - discount)
  return {
    title: t('checkout:delivery-options-fee', { class: requestClassDisplayName, fee }),
    eta,
    prediscountPrice: discount > 0 ? formatCurrency(shippingFee) : undefined,
  }
}

function DeliveryOption({ title, eta, prediscountPrice, localDeliveryPartner: partner }: Line) {
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <PriceText typography="h6">
          {title}
          {prediscountPrice && ' '}
          {prediscountPrice && <FormerPrice>{prediscountPrice}</FormerPrice>}
        </PriceText>
        {eta ? (
          <Text typography="p4" color="mediumGray">
            {eta}
          </Text>
        ) : null}
        {partner && movesFurniture(partner) && (
          <HowItWorksLink typography="p3" targetScreen={TargetScreen.CHECKOUT} localDeliveryPartner={partner} />
        )}
      </View>
      {partner?.logoUrl ? <Image source={{ uri: partner.logoUrl }} urlTemplate="none" style={styles.logo} /> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  block: { marginBottom: spacings.xSmall },
  framed: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: spacings.xxSmall },
  row: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  texts: { flex: 1, gap: spacings.nano },
  logo: { width: 40, height: 40 },
})
