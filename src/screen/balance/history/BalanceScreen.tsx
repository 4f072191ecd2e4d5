import { useScrollToTop } from '@react-navigation/native'
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { getUserSales, getUserSalesHistory } from '@/core/api/endpoints/sales'
import { getTransferHistory } from '@/core/api/endpoints/transfer'
import { logOnError } from '@/core/api/logOnError'
import { selectSalesHistories, selectSalesSummary } from '@/core/balance/userSalesSlice'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { createTopTabNavigator } from '@/core/navigation/createTopTabNavigator'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { type PagedListRef, PagedListView, type PagedListViewProps } from '@/core/ui/list/PagedListView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { usePagedList } from '@/core/ui/list/usePagedList'
import {
  colors,
  Divider,
  Frame,
  Icon,
  ListDivider,
  ListZeroState,
  maxFontSizeMultipliers,
  spacings,
  Text,
  TextButton,
  useHorizontalMargin,
} from '@/design'
import emptyArt from '@/design/art/wallet-empty.svg'
import type { api } from '@/schema/api'
import { indexAsKey, itemIdAsKey } from '@/util/lists'
import { my_balance_page_view } from '../payoutEvents'
import { selectTransferHistories } from '../transferSlice'
import { BalanceHistoryItem, TransferHistoryItem } from './HistoryItems'

const Tabs = createTopTabNavigator()

const renderSale = (history: api.SalesHistory) => <BalanceHistoryItem history={history} />
const renderTransfer = (history: api.TransferHistory) => <TransferHistoryItem history={history} />

export function BalanceScreen() {
  const { summary, sales, transfers } = useBalance()
  useViewEvent(my_balance_page_view)

  return (
    <>
      <BalanceCard summary={summary} />
      <Tabs.Navigator>
        <Tabs.Screen name="BalanceHistory">
          {() => <HistoryList list={sales} keyOf={indexAsKey} renderRow={renderSale} />}
        </Tabs.Screen>
        <Tabs.Screen name="DepositHistory">
          {() => <HistoryList list={transfers} keyOf={itemIdAsKey} renderRow={renderTransfer} />}
        </Tabs.Screen>
      </Tabs.Navigator>
    </>
  )
}

/** All three load here and not in their tabs, so that they agree whichever tab is opened. */
function useBalance() {
  // Its card tells of a failure itself.
  const summary = useLoadable({ select: selectSalesSummary, load: getUserSales, onError: logOnError })
  const sales = usePagedList({ select: selectSalesHistories, load: () => getUserSalesHistory() })
  const transfers = usePagedList({ select: selectTransferHistories, load: () => getTransferHistory() })
  const refresh = () => Promise.all([summary.refresh(), sales.refresh(), transfers.refresh()])
  return { summary: { ...summary, refresh }, sales: { ...sales, refresh }, transfers: { ...transfers, refresh } }
}

function BalanceCard({ summary }: Pick<ReturnType<typeof useBalance>, 'summary'>) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const balance = summary.data?.currentSales
  const action =
    summary.status === 'failed' && balance === undefined
      ? { title: t('balance:retry'), onPress: summary.refresh }
      : {
          title: t('balance:transfer-balance'),
          disabled: (balance ?? 0) <= 0,
          onPress: () => navigation.push('TransferBalance'),
        }

  return (
    <Frame withShadow style={[styles.card, useHorizontalMargin()]}>
      <View style={styles.figure}>
        <View style={styles.title}>
          <Icon kind="balance_24" color={colors.darkGray} />
          <Text typography="h5">{t('balance:title')}</Text>
        </View>
        {/* The blank holds the line's height until the figure comes. */}
        <Text typography="h0" maxFontSizeMultiplier={maxFontSizeMultipliers.standard} testID="balance.amount">
          {balance === undefined ? '\u00a0' : formatCurrency(balance)}
        </Text>
      </View>
      <Divider />
      <TextButton kind="text" size="small" style={styles.action} {...action} />
    </Frame>
  )
}

function HistoryList<Row>(props: Pick<PagedListViewProps<Row>, 'list' | 'keyOf' | 'renderRow'>) {
  const { bottom } = useSafeAreaInsets()
  const listRef = useRef<PagedListRef<Row>>(null)
  useScrollToTop(listRef)
  return (
    <PagedListView
      ref={listRef}
      {...props}
      ItemSeparatorComponent={ListDivider}
      empty={<NoBalanceHistory />}
      contentContainerStyle={{ paddingBottom: bottom }}
    />
  )
}

function NoBalanceHistory() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  return (
    <ListZeroState
      art={emptyArt}
      headline={t('common:nothing-here')}
      ctaButtonProps={{
        title: t('balance:sell-now'),
        onPress: () => navigation.navigate('ListingStack', { mode: 'new' }),
      }}
    />
  )
}

const styles = StyleSheet.create({
  card: { marginVertical: spacings.tiny },
  figure: { alignItems: 'center', gap: spacings.tiny, padding: spacings.xSmall },
  title: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  action: { marginVertical: spacings.tiny },
})
