import { useCallback, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { selectCartItemCount } from '@/core/cart/cartSlice'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { colors, IconButton, SearchBar, type SearchBarHandle, spacings, WithBadge } from '@/design'
import { BalanceHint } from './BalanceHint'
import { HomeCartReminder } from './HomeCartReminder'
import { HomeTopTabLayout } from './HomeTopTabLayout'
import { updateSearchSuggestState } from './homeSlice'
import { SellTabTooltip } from './SellTabTooltip'
import type { HomeTabScreens } from './shownTabs'

export function HomeScreen({ tabScreens }: { tabScreens: HomeTabScreens }) {
  const dispatch = useAppDispatch()
  const { keyword } = useAppSelector((state) => state.home.searchSuggestState)
  const bar = useRef<SearchBarHandle>(null)
  const focusSearchBar = useCallback(() => bar.current?.focus(), [])

  return (
    <SafeAreaView edges={['top']} style={styles.screen}>
      <View style={styles.header}>
        <SearchBar
          ref={bar}
          value={keyword}
          style={styles.screen}
          onChangeText={(text) => dispatch(updateSearchSuggestState({ keyword: text }))}
        />
        <CartButton />
      </View>
      <View style={styles.screen}>
        <HomeTopTabLayout screens={tabScreens} focusSearchBar={focusSearchBar} />
        <BalanceHint />
      </View>
      <HomeCartReminder />
      <SellTabTooltip />
    </SafeAreaView>
  )
}

function CartButton() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  return (
    <WithBadge badgeCount={useAppSelector(selectCartItemCount)}>
      <IconButton
        type={{ name: 'iconOnly' }}
        iconKind="cart_24"
        iconColor={colors.darkGray}
        accessibilityLabel={t('accessibility:view-cart')}
        onPress={() => navigation.navigate('Cart', {})}
      />
    </WithBadge>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.xSmall,
    paddingVertical: spacings.tiny,
    paddingHorizontal: spacings.xSmall,
  },
})
