import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { selectCartItemCount } from '@/core/cart/cartSlice'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { makeSelectItem, makeSelectTopBar, selectIsItemGone, useItemSelector } from '@/core/item/itemSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import {
  BadgeCount,
  colors,
  ICON_BUTTON_REGULAR_SIZE,
  LoadingStateOverlay,
  OptionsMenu,
  spacings,
  testIDs,
} from '@/design'
import type { api } from '@/schema/api'
import { useMenuOptions } from '../hooks/useMenuOptions'
import { type FadeProps, HeaderIconButton } from './HeaderIconButton'

export function ItemDetailRightHeader({ fadeInterpolation }: FadeProps) {
  const navigation = useAppNavigation()
  const { id, args } = useItemDetailContext().itemDetailState
  const item = useItemSelector(makeSelectItem, args.itemId)
  const topBar = useItemSelector(makeSelectTopBar, args.itemId)
  const hasFailed = useAppSelector((state) => !!state.item.details[args.itemId]?.failure)
  const isGone = useAppSelector((state) => selectIsItemGone(state, args.itemId))
  const badgeCount = useAppSelector(selectCartItemCount)

  return (
    <View style={styles.row}>
      <ItemDetailCartIconButton
        badgeCount={badgeCount}
        fadeInterpolation={fadeInterpolation}
        onPress={() => navigation.push('Cart', { itemDetailStateId: id })}
      />
      {item && topBar && !isGone ? (
        <ItemDetailOptionsIconButton item={item} topBar={topBar} fadeInterpolation={fadeInterpolation} />
      ) : (
        // Keeps the cart button from jumping when the menu arrives.
        !hasFailed && !isGone && <View style={styles.menuPlace} />
      )}
    </View>
  )
}

type CartProps = FadeProps & { badgeCount: number; onPress: () => void }

function ItemDetailCartIconButton({ badgeCount, ...button }: CartProps) {
  const { t } = useTranslation()
  return (
    <View>
      <HeaderIconButton
        iconKind="cart_24"
        accessibilityLabel={t('accessibility:view-cart')}
        testID={testIDs.itemDetailScreen.viewCartButton.ID}
        {...button}
      />
      <BadgeCount isOverlay count={badgeCount} allowFontScaling={false} style={styles.badge} />
    </View>
  )
}

type OptionsProps = FadeProps & { item: api.Item; topBar: api.ItemDetailTopBarComponent }

function ItemDetailOptionsIconButton({ item, topBar, fadeInterpolation }: OptionsProps) {
  const { t } = useTranslation()
  const { menuOptions, isBusy } = useMenuOptions(item, topBar.menuActions)
  return (
    <>
      <OptionsMenu
        options={menuOptions}
        trigger={({ openMenu }, ref) => (
          <View ref={ref} collapsable={false} style={styles.menuPlace}>
            <HeaderIconButton
              fadeInterpolation={fadeInterpolation}
              iconKind="more_24"
              accessibilityLabel={t('accessibility:more-options')}
              testID={testIDs.itemDetailScreen.optionsIconButton.ID}
              onPress={openMenu}
            />
          </View>
        )}
      />
      {isBusy && <LoadingStateOverlay kind={{ name: 'standard', fullscreen: true }} />}
    </>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  menuPlace: { width: ICON_BUTTON_REGULAR_SIZE, marginStart: spacings.xxSmall },
  badge: { position: 'absolute', top: -spacings.micro, end: -spacings.micro, backgroundColor: colors.primary },
})
