import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { HowItWorksLink, TargetScreen } from '@/core/delivery/HowItWorksLink'
import { useIsBulkyItem } from '@/core/item/itemSelectors'
import { Image, spacings, Text, testIDs } from '@/design'
import { FeeLine } from './FeeLine'
import type { LocalDeliveryInfo } from './shippingRules'

type Props = { itemId: string; localDeliveryInfo: LocalDeliveryInfo; discountedFee: number }

export function LocalDeliveryLabel({
  itemId,
  localDeliveryInfo: { partner, info, feeForBuyer },
  discountedFee,
}: Props) {
  const { t } = useTranslation()
  const isBulky = useIsBulkyItem(itemId)

  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text typography="p2" testID={testIDs.itemDetailScreen.localShippingTitle.ID}>
          {isBulky
            ? t('local-delivery:local-delivery-furniture', { partnerName: partner.name })
            : t('local-delivery:local-delivery')}
        </Text>
        <FeeLine
          fee={discountedFee}
          formerFee={info.isCorrectPriceApplied ? partner.defaultPrice : feeForBuyer}
          isEstimate={!info.isCorrectPriceApplied}
          eta={partner.deliveryETA}
        />
        <HowItWorksLink
          typography="p4"
          targetScreen={TargetScreen.ITEM_DETAIL}
          localDeliveryPartner={partner}
          style={styles.link}
        />
      </View>
      {partner.logoUrl ? <Image source={{ uri: partner.logoUrl }} urlTemplate="none" style={styles.logo} /> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacings.tiny },
  texts: { flex: 1 },
  // A taller target than its line of text.
  link: { alignSelf: 'flex-start', paddingVertical: spacings.xxSmall, marginVertical: -spacings.tiny },
  logo: { width: 40, height: 40 },
})
