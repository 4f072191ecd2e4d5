import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { CarrierIcon } from '@/core/delivery/CarrierIcon'
import { useCarrierLocationPage } from '@/core/delivery/useCarrierLocationPage'
import { useWeightFormat } from '@/core/delivery/weights'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import {
  colors,
  HelpButton,
  IconButton,
  LabelChip,
  PlatformPressable,
  Pressable,
  Radio,
  spacings,
  Text,
  testIDs,
} from '@/design'
import { api } from '@/schema/api'
import { sell_shipping_check_size_limit_tap } from '../../listingEvents'
import { ListingEnvelopeSizeGuideToolTip } from '../ListingEnvelopeSizeGuideToolTip'
import {
  type AvailableShippingClass,
  isEnvelopeShippingClass,
  isMediaMailShippingClass,
  isPrintFree,
} from '../shippingClasses'

type Entry = { value: AvailableShippingClass }
type Props = Entry & { selected: boolean; isV2: boolean; listingId?: string; onPress: () => void }

const { SHIPPO_USPS, UPS, FEDEX } = api.ShippingCarrierID
const ids = testIDs.shippingClassSelectScreen
const TEST_IDS = new Map<number, string>([
  [SHIPPO_USPS, ids.uspsShippingClass.ID],
  [UPS, ids.upsGroundSelectShipping.ID],
  [FEDEX, ids.fedExShippingClass.ID],
])
const getShippingClassSelectionListItemTestID = (carrier: number) => TEST_IDS.get(carrier)

/** The row's own press lies under its content, so that the buttons in it stay within a screen reader's reach. */
export function ShippingClass({ value, selected, isV2, listingId, onPress }: Props) {
  const { t } = useTranslation()
  const label = useFormatShippingClassAccessibilityLabel()(value)
  const unavailable = t('shipping:not-available')

  return (
    <View style={[styles.row, isV2 && selected && styles.highlighted]}>
      <PlatformPressable
        accessibilityRole="radio"
        accessibilityLabel={label ?? (value.isAvailable ? value.name : `${value.carrierDisplayName}, ${unavailable}`)}
        aria-checked={selected}
        disabled={!value.isAvailable}
        testID={getShippingClassSelectionListItemTestID(value.shippingCarrierID)}
        style={StyleSheet.absoluteFill}
        onPress={onPress}
      />
      <View aria-hidden style={[styles.start, !value.isAvailable && styles.faded]}>
        <Radio selected={selected} disabled={!value.isAvailable} />
        <CarrierIcon class={value} />
      </View>
      <View style={styles.body}>
        {value.isAvailable ? (
          <>
            <ShippingClassText value={value} isV2={isV2} />
            <GuideLink value={value} isSelected={selected} listingId={listingId} />
          </>
        ) : (
          <View aria-hidden style={styles.texts}>
            <Text typography="h5" color="mediumGray">
              {value.carrierDisplayName}
            </Text>
            <Text typography="p4" color="mediumGray">
              {unavailable}
            </Text>
          </View>
        )}
      </View>
      {value.isAvailable && !isV2 && <FindCarrierButton value={value} />}
    </View>
  )
}

function useFormatShippingClassAccessibilityLabel() {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  return ({ fee, etaForSeller, requestClassDisplayName }: AvailableShippingClass) =>
    fee && etaForSeller && requestClassDisplayName
      ? t('shipping:accessibility.shipping-class-label-format', {
          requestClassDisplayName,
          price: formatCurrency(fee),
          formattedETA: etaForSeller.replace('-', 'to'),
        })
      : undefined
}

function ShippingClassText({ value, isV2 }: Entry & { isV2: boolean }) {
  const { t } = useTranslation()
  const { format } = useWeightFormat()
  const { shippingCarrierID, handlingType, weightRange, retailRate } = value
  const fee = useFormatCurrency()(value.fee ?? 0)
  const isEnvelope = isEnvelopeShippingClass(handlingType)
  const limit = isEnvelope && weightRange ? t('shipping:weight', { weight: format(weightRange.maxOunces) }) : ''
  const printer = isPrintFree(shippingCarrierID, handlingType) && (shippingCarrierID === UPS ? 'ups' : 'usps')

  return (
    <>
      <View style={styles.texts}>
        {(isEnvelope || isMediaMailShippingClass(handlingType)) && (
          <LabelChip kind="emphasis" title={t('shipping:new')} />
        )}
        {handlingType === api.ShippingHandlingType.PACK_AND_SHIP && (
          <LabelChip title={t('shipping:packaging-included')} />
        )}
      </View>
      <View style={styles.name}>
        <View aria-hidden style={styles.texts}>
          <Text typography="h5">{value.requestClassDisplayName}</Text>
        </View>
        {isV2 && printer && <HelpButton message={t(`shipping:shipping-print-free-tooltip-body-${printer}`)} />}
      </View>
      <View style={styles.texts}>
        <Text typography="p3">{`${fee}${limit} | ${value.etaForSeller ?? ''}`}</Text>
        {!isV2 && retailRate ? (
          <Text typography="p4" color="mediumGray" style={styles.struck}>
            {retailRate + t('shipping:shipping-class-retail-rate')}
          </Text>
        ) : null}
      </View>
      {!isV2 && printer && <PrintFree carrier={t(`shipping:print-free.carrier-${printer}`)} />}
    </>
  )
}

function PrintFree({ carrier }: { carrier: string }) {
  const { t } = useTranslation()
  const [isExpanded, setIsExpanded] = useState(false)
  return (
    <>
      <View style={styles.texts}>
        <Text typography="p3">{t('shipping:print-free.short')}</Text>
        {isExpanded && (
          <Text typography="p4" color="mediumGray">
            {t('shipping:print-free.full-template', { carrier })}
          </Text>
        )}
      </View>
      {!isExpanded && <RowLink title={t('shipping:learn-more')} onPress={() => setIsExpanded(true)} />}
    </>
  )
}

/** The size limits of an envelope, or the restrictions of media mail. */
function GuideLink({ value, isSelected, listingId }: Entry & { isSelected: boolean; listingId?: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const anchor = useRef(null)
  const isTipClosed = useAppSelector((state) => state.shipping.isUSPSEnvelopeSizeGuideToolTipHasBeenViewed)
  const isEnvelope = isEnvelopeShippingClass(value.handlingType)
  if (!isEnvelope && !isMediaMailShippingClass(value.handlingType)) return null

  function open() {
    if (isEnvelope) dispatch(sell_shipping_check_size_limit_tap.trackThunk({ id: listingId }))
    navigation.navigate('ListingFirstClassSizeGuideBottomSheet', { shippingClassId: value.id ?? 0, listingId })
  }

  return (
    <View ref={anchor} collapsable={false} style={styles.guide}>
      <RowLink
        title={t(isEnvelope ? 'shipping:check-size-limit' : 'shipping:check-item-restrictions')}
        onPress={open}
      />
      {isEnvelope && <ListingEnvelopeSizeGuideToolTip from={anchor} isVisible={isSelected && !isTipClosed} />}
    </View>
  )
}

function RowLink({ title, onPress }: { title: string; onPress: () => void }) {
  return (
    <Pressable accessibilityRole="button" hitSlop={spacings.xxSmall} style={styles.link} onPress={onPress}>
      <Text typography="h6" color="primary">
        {title}
      </Text>
    </Pressable>
  )
}

function FindCarrierButton({ value }: Entry) {
  const { t } = useTranslation()
  const { openPage } = useCarrierLocationPage()
  return (
    <IconButton
      type={{ name: 'iconOnly' }}
      iconKind="location_24"
      iconColor={colors.mediumGray}
      accessibilityLabel={t('shipping:find-carrier', { carrier: value.carrierDisplayName })}
      accessibilityHint={t('shipping:find-carrier-hint')}
      onPress={() => openPage(value.shippingCarrierID)}
    />
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall, padding: spacings.xSmall },
  highlighted: { backgroundColor: colors.primaryHighlight },
  start: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall, pointerEvents: 'none' },
  faded: { opacity: 0.5 },
  body: { flex: 1, pointerEvents: 'box-none' },
  name: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro, pointerEvents: 'box-none' },
  texts: { flexShrink: 1, pointerEvents: 'none' },
  struck: { textDecorationLine: 'line-through' },
  guide: { alignSelf: 'flex-start', marginTop: spacings.tiny },
  link: { alignSelf: 'flex-start' },
})
