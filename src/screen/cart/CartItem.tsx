import { memo } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { isShippingFreeForBuyer } from '@/core/item/itemDelivery'
import { makeIsViewerSeller, makeSelectItem, makeSelectItemDetails, useItemSelector } from '@/core/item/itemSelectors'
import { ItemImageWithDecoration } from '@/core/item/tile/ItemImageWithDecoration'
import { FormerPrice, PriceText } from '@/core/money/PriceText'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import {
  Bubble,
  colors,
  IconButton,
  LabelChip,
  PlatformPressable,
  Spacer,
  spacings,
  startSizes,
  TableCellText,
  TableCellWithImage,
  Text,
  useIsAccessibilityFontScale,
} from '@/design'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

type Props = {
  itemId: string
  inBundleOffer: boolean
  inBundledItems: boolean
  onRemove: (itemId: string) => Promise<void>
}

const SOURCE = { numberOfPreviousScreensToTrack: 1, additionalSources: ['CartPage', 'Cart'] }

export const CartItem = memo(function CartItem({ itemId, inBundleOffer, inBundledItems, onRemove }: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const hasLargeText = useIsAccessibilityFontScale()
  const { isBusy, run } = useBusyAction()
  const item = useItemSelector(makeSelectItem, itemId)
  const detail = useItemSelector(makeSelectItemDetails, itemId)
  const isOwn = useItemSelector(makeIsViewerSeller, itemId)
  if (!item) return null

  const isAvailable = item.status === api.Item.Status.ON_SALE
  const color = isAvailable ? 'darkGray' : 'mediumGray'
  const rivals = isAvailable && !isOwn && !inBundleOffer ? (detail?.numUsersWithItemInCart ?? 0) : 0
  const removeLabel = t('cart:a11y.remove-cart-item')
  const remove = () => run(() => onRemove(itemId))

  const texts = inBundleOffer
    ? {
        title: <LabelChip title={t('cart:in-bundled-offer')} />,
        body: (
          <Text typography="p2" numberOfLines={1}>
            {item.name}
          </Text>
        ),
        bottom: <Price item={item} color="darkGray" />,
      }
    : {
        title: <TableCellText color={color}>{item.name}</TableCellText>,
        body: <Price item={item} color={color} />,
        bottom: isAvailable && detail && <Bottom detail={detail} inBundledItems={inBundledItems} />,
      }

  return (
    <View style={isBusy && styles.leaving}>
      <View>
        <PlatformPressable
          useForeground
          accessibilityHint={t('cart:a11y.cart-item-hint')}
          accessibilityActions={[{ name: removeLabel, label: removeLabel }]}
          onAccessibilityAction={({ nativeEvent }) => nativeEvent.actionName === removeLabel && remove()}
          onPress={() => navigation.push('ItemDetail', { itemId, source: SOURCE })}
        >
          <TableCellWithImage
            {...texts}
            isTitleMultipleLines={hasLargeText}
            start={<ItemImageWithDecoration itemId={itemId} style={[styles.photo, !isAvailable && styles.gone]} />}
            subtext={!isAvailable && t('cart:unavailable')}
            end={<Spacer horizontal spacing="standard" />}
          />
        </PlatformPressable>
        {/* A phone's screen reader has the row's own action; a browser knows no such actions. */}
        <View aria-hidden={Platform.OS !== 'web'} style={styles.remove}>
          <IconButton
            type={{ name: 'iconOnly' }}
            iconKind="close_outline_24"
            iconColor={colors.mediumGray}
            accessibilityLabel={removeLabel}
            onPress={remove}
          />
        </View>
      </View>
      {rivals > 0 && <FomoBubble count={rivals} />}
    </View>
  )
})

function Price({ item: { price, originalPrice }, color }: { item: api.Item; color: 'darkGray' | 'mediumGray' }) {
  const formatCurrency = useFormatCurrency()
  return (
    <PriceText typography="h6" color={color}>
      {formatCurrency(price)}{' '}
      {price < originalPrice && <FormerPrice typography="p3">{formatCurrency(originalPrice)}</FormerPrice>}
    </PriceText>
  )
}

function Bottom({ detail, inBundledItems }: { detail: api.ItemDetail; inBundledItems: boolean }) {
  const { t } = useTranslation()
  return (
    <>
      {detail.promotionMessage && !inBundledItems ? <Text typography="p3">{detail.promotionMessage}</Text> : null}
      {isShippingFreeForBuyer(detail) && (
        <Text typography="p3" color="mediumGray">
          {t('common:free-shipping')}
        </Text>
      )}
    </>
  )
}

function FomoBubble({ count }: { count: number }) {
  const { t } = useTranslation()
  return (
    <Bubble kind="outlinedWhite" triangleOffset={startSizes.regular} style={styles.bubble}>
      <Text typography="p3">
        <Text typography="h6">{t('cart:fomo_people', { count })}</Text> {t('cart:fomo_message', { count })}
      </Text>
    </Bubble>
  )
}

const styles = StyleSheet.create({
  leaving: { opacity: 0.5 },
  photo: { width: '100%' },
  gone: { opacity: 0.32 },
  remove: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    end: spacings.xSmall,
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  bubble: {
    marginTop: -spacings.micro,
    marginBottom: spacings.xSmall,
    marginHorizontal: spacings.xSmall,
    paddingVertical: spacings.tiny,
    paddingHorizontal: spacings.xxSmall,
  },
})
