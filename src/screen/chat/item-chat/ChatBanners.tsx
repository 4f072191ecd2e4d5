/*
 * Provides the strips of an item chat: a status line, the item with an offer button, and the
 * expandable list of a bundle. Each reads its part of the chat through useChat and draws nothing
 * while that part is missing, so a parent can render them without checking first. Taps lead to an
 * item's page or open the offer modal.
 */
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { BundleItemTableCell } from '@/core/item/BundleItemTableCell'
import { isItemStatusSold } from '@/core/item/itemStatus'
import { MINIMIZED_ITEM_LIST_NUMBER_OF_DS_GRID_COLUMNS } from '@/core/item/MinimizedItemList'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import {
  colors,
  ExpandableItem,
  Image,
  LabelChip,
  maxFontSizeMultipliers,
  PlatformPressable,
  spacings,
  TableCellText,
  TableCellWithImage,
  Text,
  TextButton,
  useGrids,
  useIsAccessibilityFontScale,
} from '@/design'
import { useCanMakeOffer } from '../offer/offerHooks'
import { useChat, useOpenChatModal } from '../state/chatHooks'

export function ChatStatusMessageBanner() {
  const statusMessage = useChat((chat) => chat.statusMessage)
  // An empty message is treated like a missing one, so no blank strip is left behind.
  if (!statusMessage) return null
  return (
    <Text typography="p3" maxFontSizeMultiplier={maxFontSizeMultipliers.small} style={styles.status}>
      {statusMessage}
    </Text>
  )
}

export function ChatItemDetailBanner() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const openModal = useOpenChatModal()
  const isCompact = useIsAccessibilityFontScale()
  // Decides only about the button; the item itself is shown either way.
  const canMakeOffer = useCanMakeOffer()
  const item = useChat((chat) => chat.item)
  // Placed after the hooks, which must run in the same order before and after the item has loaded.
  if (!item) return null

  // With accessibility font sizes the button shrinks to an icon, as its title would crowd out the
  // item's name, and the label then keeps it readable for screen readers. The item and the button
  // are siblings, so a tap on the button doesn't open the item. Push adds a new page even if this
  // item's page is already further down the stack.
  return (
    <View style={styles.banner}>
      <PlatformPressable style={styles.item} onPress={() => navigation.push('ItemDetail', { itemId: item.id })}>
        <TableCellWithImage
          startSize="small"
          start={<Image source={{ uri: item.photoUrl }} urlTemplate="thumbnail" style={styles.photo} />}
          title={<TableCellText numberOfLines={1}>{item.name}</TableCellText>}
          body={formatCurrency(item.price)}
          bodyStyle="semibold"
          end={isItemStatusSold(item.status) && <LabelChip kind="dark" title={t('messages:sold')} />}
          style={styles.cell}
        />
      </PlatformPressable>
      {canMakeOffer && (
        <TextButton
          kind="outlinedPrimary"
          size="small"
          {...(isCompact
            ? { iconKind: 'tag', accessibilityLabel: t('offer:make-offer') }
            : { title: t('offer:make-offer') })}
          horizontalPadding="xxSmall"
          style={styles.offer}
          onPress={() => openModal({ name: 'NORMAL_OFFER_MODAL' })}
        />
      )}
    </View>
  )
}

/** Of the window: the messages must keep some room under the open list. */
const MAX_BUNDLE_SHARE = 0.35

export function ChatBundledItems() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const grids = useGrids()
  const { height } = useWindowDimensions()
  const items = useChat((chat) => chat.items)
  // An empty list still passes this test and would show a count and a total of 0.
  if (!items) return null

  // Adds up the list prices of the items, not an offered price: 1000 and 2500 give 3500. The
  // starting value of 0 also keeps reduce from throwing on an empty list.
  const price = formatCurrency(items.reduce((sum, item) => sum + item.price, 0))
  // Used for both width and height, so the thumbnails are square and follow the grid of the
  // current window.
  const side = grids.width(MINIMIZED_ITEM_LIST_NUMBER_OF_DS_GRID_COLUMNS)
  // Limits how far the two title lines grow with the system font size, so the header stays low
  // above the messages.
  const capped = { maxFontSizeMultiplier: maxFontSizeMultipliers.minA11y }

  // Collapsed, the bundle is a wrapping row of thumbnails, each opening its item. Expanded, it is
  // a list of cells that scrolls by itself once it reaches its share of the window: at a height of
  // 800 that is 800 * 0.35 = 280. As this is a maximum, a short list takes only the room it needs.
  // Photos carry no text, so each thumbnail is labelled with its item's name.
  return (
    <ExpandableItem
      style={styles.bundleTitle}
      title={
        <View>
          <Text typography="h6" {...capped}>
            {t('chat:bundled-items', { count: items.length })}
          </Text>
          <Text typography="p3" {...capped}>
            {t('chat:combined-list-price', { price })}
          </Text>
        </View>
      }
      collapsedItems={
        <View style={[styles.thumbnails, { gap: grids.gutter, paddingHorizontal: grids.margin }]}>
          {items.map(({ id, name, photoUrl }) => (
            <PlatformPressable
              key={id}
              useForeground
              accessibilityLabel={name}
              style={{ width: side, height: side }}
              onPress={() => navigation.navigate('ItemDetail', { itemId: id })}
            >
              <Image source={{ uri: photoUrl }} urlTemplate="thumbnail" style={styles.photo} />
            </PlatformPressable>
          ))}
        </View>
      }
      items={
        <ScrollView style={{ maxHeight: height * MAX_BUNDLE_SHARE }}>
          {items.map((item) => (
            <BundleItemTableCell key={item.id} itemId={item.id} chatItem={item} disabled />
          ))}
        </ScrollView>
      }
    />
  )
}

/**
 * The item's flex takes the width the offer button leaves, and the button's limit of 40% stops a
 * long translated title from squeezing the item out. The photo fills its parent, so the
 * thumbnail's size is set by the pressable around it. Gaps and side padding of the thumbnails are
 * missing here because they come from the grid at render time.
 */
const styles = StyleSheet.create({
  status: {
    paddingHorizontal: spacings.xSmall,
    paddingVertical: spacings.tiny,
    textAlign: 'center',
    backgroundColor: colors.paperWhite,
  },
  banner: { flexDirection: 'row', alignItems: 'center', marginBottom: spacings.tiny },
  item: { flex: 1 },
  cell: { paddingVertical: spacings.tiny },
  photo: { width: '100%', height: '100%', borderRadius: 2 },
  offer: { maxWidth: '40%', marginEnd: spacings.xSmall },
  bundleTitle: { paddingTop: spacings.tiny, paddingBottom: spacings.tiny },
  thumbnails: { flexDirection: 'row', flexWrap: 'wrap', paddingBottom: spacings.xSmall },
})
