import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { RemainingBalanceBanner } from '@/core/balance/RemainingBalanceBanner'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { useSearchContext } from '@/core/search/searchContext'
import { colors, spacings, TextButton } from '@/design'
import { api } from '@/schema/api'
import { useShowsBalanceHint } from '../hooks/useSearchResultBindings'

export function SearchBottomBanner() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const showsBalanceHint = useShowsBalanceHint()
  const criteria = useSearchValue(useSearchContext().id, (result) =>
    result.searchedVersion === undefined ? undefined : result.criteria,
  )
  if (!criteria) return null
  if (!criteria.status.includes(api.Item.Status.SOLD_OUT)) return showsBalanceHint ? <RemainingBalanceBanner /> : null

  const sellSimilar = () =>
    navigation.navigate('ListingStack', { mode: 'new', source: { kind: 'prefilled', item: toSellItem(criteria) } })

  return (
    <View style={styles.bar}>
      <TextButton kind="filledPrimary" title={t('search:sell-similar')} onPress={sellSimilar} />
    </View>
  )
}

const toSellItem = ({ keyword, brandId, categoryId, colorId, conditionId }: api.SearchCriteria) =>
  new api.SellItem({
    name: keyword || undefined,
    brandId: brandId[0],
    categoryId: categoryId[0],
    colorId: colorId.length > 0 ? Math.min(...colorId) : undefined,
    conditionId: conditionId.length > 0 ? Math.max(...conditionId) : undefined,
  })

const styles = StyleSheet.create({
  bar: {
    paddingVertical: spacings.tiny,
    paddingHorizontal: spacings.xSmall,
    borderTopWidth: 1,
    borderColor: colors.ultraLightGray,
  },
})
