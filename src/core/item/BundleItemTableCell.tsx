/*
 * Draws one item of a bundle as a row with photo, name, size, condition and price, which opens the
 * item page when pressed. The data comes from the chat message if one is given, otherwise from the
 * store, where the item and its details are kept apart. Parts whose data is not there are left
 * out, so the row can appear before everything has loaded.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { makeSelectItemConditionWithId, makeSelectItemSizeWithId } from '@/core/master/masterSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { Image, PlatformPressable, spacings, Text, testIDs, useGrids } from '@/design'
import type { api } from '@/schema/api'

type Props = {
  itemId: string
  /** The item as the chat's message describes it. Its values count before the store's, even when they are 0. */
  chatItem?: api.ChatMessageItem
  disabled?: boolean
  testID?: string
}

/**
 * The price is in minor units, and the default display mode keeps the fraction digits: 2000 in USD
 * is written with two zeros after the point. The photo is chosen with a ternary, since an empty
 * URL passed on by && would end up as bare text inside a View.
 */
export function BundleItemTableCell({ itemId, chatItem, disabled = false, testID }: Props) {
  const { t } = useTranslation()
  const { margin } = useGrids()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  // The chat's item replaces the store's as a whole. The two are not merged, so a field that the
  // chat's item lacks is not looked up in the store.
  const item = useAppSelector((state) => chatItem ?? state.entity.items[itemId])
  const detail = useAppSelector((state) => chatItem ?? state.entity.itemDetails[itemId])
  // The selector needs an id even while there are no details; 0 takes its place until then.
  const size = useMemoizedAppSelector(makeSelectItemSizeWithId, (state, select) =>
    select(state, { id: detail?.sizeId ?? 0 }),
  )
  const condition = useMemoizedAppSelector(makeSelectItemConditionWithId, (state, select) =>
    select(state, { id: detail?.conditionId ?? 0 }),
  )
  // Comes after the hooks, because React needs the same hooks to run in every render.
  if (!itemId) return null

  return (
    <PlatformPressable
      disabled={disabled}
      testID={testIDs.components.BundleItemTableCell(testID).ID}
      style={[styles.row, { paddingHorizontal: margin }]}
      onPress={() => navigation.navigate('ItemDetail', { itemId })}
    >
      {item?.photoUrl ? <Image source={{ uri: item.photoUrl }} urlTemplate="thumbnail" style={styles.photo} /> : null}
      <View style={styles.texts}>
        {item && (
          <Text typography="p2" numberOfLines={2}>
            {item.name}
          </Text>
        )}
        {size && <Text {...fact}>{t('messages:bundle-size', { size: size.name })}</Text>}
        {condition && <Text {...fact}>{condition.name}</Text>}
        {item && <Text typography="h5">{formatCurrency(item.price)}</Text>}
      </View>
    </PlatformPressable>
  )
}

/**
 * Without `as const` the values would widen to string and no longer fit props that take certain
 * names.
 */
const fact = { typography: 'p3', color: 'mediumGray' } as const

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacings.xSmall, paddingVertical: spacings.tiny },
  photo: { width: 96, height: 96, borderRadius: 2 },
  texts: { flex: 1, gap: spacings.nano },
})
