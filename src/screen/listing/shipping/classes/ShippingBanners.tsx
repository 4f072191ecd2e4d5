import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { convertWeightInOuncesToPoundsAndOunces, type WeightInput } from '@/core/delivery/weights'
import { AttributedString, colors, HelpButton, Icon, IconButton, spacings, TaggedText, Text } from '@/design'
import type { api } from '@/schema/api'
import type { Dimensions, PackageInfo } from '../packageInput'
import type { ShippingEditState } from '../shippingSlice'

function useFormatBannerWeightStrings() {
  const { t } = useTranslation()
  return ({ pounds, ounces }: WeightInput) => ({
    pounds: pounds > 0 ? `${pounds} ${t('unit:pound')}` : '',
    ounces: ounces > 0 ? `${pounds > 0 ? ' ' : ''}${ounces} ${t('unit:ounce')}` : '',
  })
}

/** Nothing unless all three are given. */
function sidesOf({ length, width, height }: Dimensions) {
  return length && width && height ? [length, width, height] : undefined
}

export function ShippingDetailsBanner({ packageInfo }: { packageInfo: PackageInfo }) {
  const { t } = useTranslation()
  const weight = useFormatBannerWeightStrings()(packageInfo.weightInput)
  const sides = sidesOf(packageInfo.dimensions)?.map((inches) => `${inches} ${t('unit:inch')}`)
  return (
    <View style={styles.band}>
      <Text typography="h6" color="white">
        {t('shipping:your-shipping-detail')}
      </Text>
      <TaggedText
        typography="p3"
        color="white"
        text={t('shipping:shipping-detail', { ...weight, size: sides?.join(' x ') ?? '-' })}
        looks={{ divider: { color: 'primaryLight' } }}
      />
    </View>
  )
}

type V2Props = { record: ShippingEditState; onPressPencilIcon: () => void }

export function ShippingDetailsBannerV2({ record, onPressPencilIcon }: V2Props) {
  const { t } = useTranslation()
  const formatWeight = useFormatBannerWeightStrings()
  const { packageInfo, dimensionalWeight, shouldShowDimensionalWeightBannerInfo } = record
  const size = `${sidesOf(packageInfo.dimensions)?.join(' x ') ?? '-'} ${t('unit:inch')}`
  const dimensional = dimensionalWeight?.weight
    ? t(
        'shipping:shipping-dimensional-weight-detail',
        formatWeight(convertWeightInOuncesToPoundsAndOunces(dimensionalWeight.weight)),
      )
    : t('shipping:shipping-dimensional-weight-detail-placeholder-format', { value: `- ${t('unit:pound')}` })

  return (
    <View style={styles.card}>
      <Text typography="h5">{t('shipping:your-shipping-detail')}</Text>
      <Text typography="p3">{t('shipping:shipping-weight-detail', formatWeight(packageInfo.weightInput))}</Text>
      {shouldShowDimensionalWeightBannerInfo && (
        <View style={styles.facts}>
          <View style={styles.fact}>
            <Text typography="p3" style={styles.shrink}>
              {dimensional}
            </Text>
            <HelpButton message={t('shipping:shipping-size-tooltip-text')} />
          </View>
          <View style={styles.fact}>
            <Text typography="p3" style={styles.shrink}>
              {t('shipping:shipping-size-detail', { size })}
            </Text>
            <IconButton
              type={{ name: 'iconOnly', size: 'small' }}
              iconKind="edit_16"
              iconColor={colors.primary}
              accessibilityLabel={t('shipping:accessibility.banner-pencil-icon-label')}
              accessibilityHint={t('shipping:accessibility.banner-pencil-icon-hint')}
              onPress={onPressPencilIcon}
            />
          </View>
        </View>
      )}
    </View>
  )
}

export function ShippingLabelWarningBanner({ labelCreationWarning }: { labelCreationWarning: api.AttributedString }) {
  return (
    <View style={[styles.card, styles.warning]}>
      <Icon kind="warning_filled" color={colors.secondary} />
      <AttributedString value={labelCreationWarning} typography="p3" style={styles.shrink} />
    </View>
  )
}

const styles = StyleSheet.create({
  band: { paddingVertical: spacings.xxSmall, paddingHorizontal: spacings.xSmall, backgroundColor: colors.primaryDark },
  card: {
    gap: spacings.micro,
    marginTop: spacings.tiny,
    marginHorizontal: spacings.xSmall,
    padding: spacings.xSmall,
    borderRadius: 4,
    backgroundColor: colors.paperWhite,
  },
  facts: { flexDirection: 'row', flexWrap: 'wrap', rowGap: spacings.micro, columnGap: spacings.xSmall },
  fact: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  shrink: { flexShrink: 1 },
  warning: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
})
