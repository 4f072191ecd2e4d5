/*
 * Draws one row of a selling list from an item id, reading the listing, to-do and price from the
 * store. In edit mode the row becomes a checkbox that toggles the id in the bulk action context.
 * Otherwise the tab and the listing's status choose between a plain row that opens the order and a
 * row with buttons from `useSellingActions` that opens the item. Those buttons are offered a
 * second time as accessibility actions under the same names.
 */
import { memo } from 'react'
import { useTranslation } from 'react-i18next'
import { type AccessibilityActionEvent, StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { useBulkActionContext } from '@/core/ui/bulk/BulkActionContextProvider'
import {
  Checkbox,
  colors,
  Icon,
  type IconKind,
  PlatformPressable,
  spacings,
  Text,
  TextButton,
  useGrids,
} from '@/design'
import { api } from '@/schema/api'
import { selectTab } from '../myTransactionsSlice'
import { TransactionRow } from '../TransactionRow'
import { type SellingAction, useSellingActions } from './useSellingActions'

const { Kind } = api.ProfileSellingTab
const { ON_SALE, SOLD_OUT } = api.Item.Status

type Props = {
  itemId: string
  tab: api.ProfileSellingTab.Kind
  onSelectInProgressTransaction: (itemId: string) => void
}

/** A row that edit mode can tick. It only hands on, so that a tick draws no row but its own. */
export function MyTransactionsSellingItem(props: Props) {
  const { isEditing, selectedItemIDs, setSelectedItemID } = useBulkActionContext()
  if (!isEditing) return <SellingItem {...props} />
  return (
    <CheckableItem itemId={props.itemId} checked={selectedItemIDs.has(props.itemId)} onToggle={setSelectedItemID} />
  )
}

type CheckableProps = { itemId: string; checked: boolean; onToggle: (itemId: string) => void }

/**
 * `memo` spares the other rows on a tick as long as `onToggle` keeps its identity, since `checked`
 * changes just for the ticked one.
 */
const CheckableItem = memo(function CheckableItem({ itemId, checked, onToggle }: CheckableProps) {
  const { margin } = useGrids()
  const listing = useAppSelector((state) => state.entity.items[itemId])
  if (!listing) return null
  return (
    <PlatformPressable
      accessibilityRole="checkbox"
      aria-checked={checked}
      style={styles.checkable}
      onPress={() => onToggle(itemId)}
    >
      <View style={{ marginStart: margin }}>
        <Checkbox checked={checked} />
      </View>
      <View style={styles.fill}>
        <TransactionRow item={listing} isOffSale={listing.status !== ON_SALE} facts={<Counts listing={listing} />} />
      </View>
    </PlatformPressable>
  )
})

/**
 * One shared instance, so that `SellingItem` can call `useSellingActions` before it knows whether
 * the listing exists, and can then tell by identity that it does not.
 */
const NO_LISTING = new api.Item()

export const SellingItem = memo(function SellingItem({ itemId, tab, onSelectInProgressTransaction }: Props) {
  const navigation = useAppNavigation()
  const listing = useAppSelector((state) => state.entity.items[itemId]) ?? NO_LISTING
  // To-dos and prices are kept by item id in the tab's data, so both are undefined until that data
  // is there.
  const todo = useAppSelector((state) => selectTab(state, 'selling', tab)?.data?.itemTodos[itemId])
  const price = useAppSelector((state) => selectTab(state, 'selling', tab)?.data?.orderPrices[itemId])
  const hideViewOrder = useAppSelector((state) => !!selectTab(state, 'selling', tab)?.data?.hideViewOrderInfo[itemId])
  const isBundle = useAppSelector((state) => state.entity.itemDetails[itemId]?.type === api.ItemType.ITEM_TYPE_BUNDLE)
  const actions = useSellingActions(listing, hideViewOrder)
  // Has to follow the hooks above, which must run in the same order on every render.
  if (listing === NO_LISTING) return null

  // Without actions of its own, so that a screen reader's double tap presses it.
  const isInProgress = tab === Kind.Kind_IN_PROGRESS
  // In progress, a row leads to the order whatever its status. In the completed tab the status
  // decides: `STOP` gives the plain order row, `SOLD_OUT` goes on to the row with buttons.
  if (isInProgress || (tab === Kind.Kind_COMPLETED && listing.status !== SOLD_OUT)) {
    const openOrder = () => {
      // Noted before leaving, so that the list can refresh this one row when it gets focus again;
      // see `useTransactionList`.
      if (isInProgress) onSelectInProgressTransaction(itemId)
      navigation.push('OrderStatus', { itemId })
    }
    return <TransactionRow item={listing} price={price} todo={todo} onPress={openOrder} />
  }

  const openItem = () => navigation.push('ItemDetail', { itemId, source: { numberOfPreviousScreensToTrack: 1 } })
  // `activate` is the screen reader's double tap and opens the item as `onPress` does. Other names
  // are looked up among the buttons, so a button must not itself be called `activate`; an unknown
  // name does nothing.
  const perform = ({ nativeEvent: { actionName } }: AccessibilityActionEvent) =>
    actionName === 'activate' ? openItem() : actions.find(({ name }) => name === actionName)?.onPress()

  return (
    <TransactionRow
      item={listing}
      price={price}
      todo={todo}
      isOffSale={tab === Kind.Kind_LISTINGS && listing.status !== ON_SALE}
      facts={tab === Kind.Kind_LISTINGS && (isBundle ? <BundleVisibility /> : <Counts listing={listing} />)}
      buttons={actions.length > 0 && <ButtonsCTA actions={actions} />}
      accessibilityActions={[{ name: 'activate' }, ...actions.map(({ name, title }) => ({ name, label: title }))]}
      onAccessibilityAction={perform}
      onPress={openItem}
    />
  )
})

/**
 * Names serve as keys here, so they must differ within a row.
 */
function ButtonsCTA({ actions }: { actions: SellingAction[] }) {
  return actions.map(({ name, title, isMain, onPress }) => (
    <TextButton
      key={name}
      kind={isMain ? 'filledPrimary' : 'filledGray'}
      size="small"
      horizontalPadding="xxSmall"
      title={title}
      style={styles.button}
      onPress={onPress}
    />
  ))
}

/**
 * The bare number is what is seen; the translated label, which can follow plural rules through
 * `count`, is what a screen reader says.
 */
function Counts({ listing: { likes, pageViews } }: { listing: api.Item }) {
  const { t } = useTranslation()
  return (
    <>
      <Fact icon="like_16" text={String(likes)} label={t('selling:likes', { count: likes })} />
      <Fact icon="view_16" text={String(pageViews)} label={t('selling:views', { count: pageViews })} />
    </>
  )
}

function BundleVisibility() {
  const { t } = useTranslation()
  return <Fact icon="view_16" text={t('selling:bundle-visibility')} />
}

function Fact({ icon, text, label }: { icon: IconKind; text: string; label?: string }) {
  return (
    <View style={styles.fact}>
      <Icon kind={icon} color={colors.mediumGray} />
      <Text typography="p3" color="mediumGray" accessibilityLabel={label} style={styles.button}>
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  checkable: { flexDirection: 'row', alignItems: 'center' },
  fill: { flex: 1 },
  button: { flexShrink: 1 },
  fact: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: spacings.micro },
})
