import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { settings_credits_view } from '@/core/account/notifications/notificationEvents'
import { getCreditHistory, getCurrentCredit } from '@/core/api/endpoints/credit'
import { selectCredit, selectCreditHistories } from '@/core/balance/creditSlice'
import { GiftCardExchangeBanner } from '@/core/cart/GiftCardExchangeBanner'
import { DateFormat, useDateTimeFormat } from '@/core/format/dateTimeHooks'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { PagedListView } from '@/core/ui/list/PagedListView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { usePagedList } from '@/core/ui/list/usePagedList'
import { ListDivider, ListItem, ListZeroState, SectionTitle, spacings, Text } from '@/design'
import emptyArt from '@/design/art/wallet-empty.svg'
import type { api } from '@/schema/api'

export function CreditsScreen() {
  const { bottom } = useSafeAreaInsets()
  const { credit, history } = useCreditDetails()

  return (
    <LoadableView loadable={credit}>
      {(total) => (
        <PagedListView
          list={history}
          keyOf={({ created }, index) => `${created} ${index}`}
          renderRow={(entry) => <CreditHistory entry={entry} />}
          ListHeaderComponent={<Header credit={total} hasHistory={history.rows.length > 0} />}
          empty={<EmptyState />}
          contentContainerStyle={{ paddingBottom: bottom }}
        />
      )}
    </LoadableView>
  )
}

function useCreditDetails() {
  const dispatch = useAppDispatch()
  const history = usePagedList({ select: selectCreditHistories, load: () => getCreditHistory() })
  const credit = useLoadable({ select: selectCredit, load: getCurrentCredit })
  const refresh = () => Promise.all([history.refresh(), credit.refresh()])

  useEffect(() => runAfterNavigation(() => dispatch(settings_credits_view.trackThunk())).cancel, [dispatch])

  return { credit: { ...credit, refresh }, history: { ...history, refresh } }
}

function Header({ credit, hasHistory }: { credit: api.GetCreditResponse; hasHistory: boolean }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const { formatDate } = useDateTimeFormat()
  const { currentTotal, nextExpirationAmount, nextExpirationDate } = credit

  return (
    <>
      <View style={styles.total}>
        <Text typography="h0">{formatCurrency(currentTotal)}</Text>
        {nextExpirationAmount !== 0 && (
          <Text typography="p3" color="mediumGray" style={styles.centered}>
            {t('credits:next-expiration', {
              value: formatCurrency(nextExpirationAmount),
              date: formatDate(nextExpirationDate * 1000, DateFormat.DATE),
            })}
          </Text>
        )}
      </View>
      {hasHistory && <GiftCardExchangeBanner trackSource="settings_credit" />}
      <SectionTitle title={t('credits:credits-history')} />
    </>
  )
}

function CreditHistory({ entry }: { entry: api.CreditHistory }) {
  const formatCurrency = useFormatCurrency()
  const { formatDate } = useDateTimeFormat()
  return (
    <>
      <ListItem
        style={styles.row}
        bodyContent={
          <>
            <Text typography="p2">{entry.message}</Text>
            <Text typography="p3" color="mediumGray">
              {formatDate(entry.created * 1000, DateFormat.DATETIME)}
            </Text>
          </>
        }
        endContent={<Text typography="p2">{formatCurrency(entry.amount)}</Text>}
      />
      <ListDivider />
    </>
  )
}

function EmptyState() {
  const { t } = useTranslation()
  return (
    <>
      <ListZeroState
        art={emptyArt}
        headline={t('credits:empty-state-text')}
        ctaButtonProps={{ title: t('credits:continue-shopping'), onPress: () => resetToRootScreen() }}
      />
      <GiftCardExchangeBanner trackSource="settings_credit" style={styles.bannerBelow} />
    </>
  )
}

const styles = StyleSheet.create({
  total: {
    alignItems: 'center',
    gap: spacings.micro,
    paddingVertical: spacings.standard,
    paddingHorizontal: spacings.xSmall,
  },
  centered: { textAlign: 'center' },
  row: { paddingVertical: spacings.xSmall },
  bannerBelow: { marginTop: spacings.medium },
})
