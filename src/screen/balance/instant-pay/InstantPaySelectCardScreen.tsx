/*
 * Lists the cards an instant payout can go to, with a row for adding another, and moves on to
 * TransferSummary once a choice is completed. The rows receive no callback from here: they are
 * wrapped in InstantPaySelectCardContext, whose complete function does the navigating. Cards are
 * read from the store through a selector and loaded by the matching request.
 */
import { Fragment, useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { getInstantPayCards } from '@/core/api/endpoints/instantPay'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { InstantPaySelectCardContext } from '@/core/payment/paymentContexts'
import { PaymentMethodListAddNewCard } from '@/core/payment/rows/PaymentMethodListAddNewCard'
import { PaymentMethodListPaymentMethodItem } from '@/core/payment/rows/PaymentMethodListPaymentMethodItem'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { ListDivider, LoadingStateOverlay, spacings, Text, useHorizontalMargin } from '@/design'
import { selectInstantPayCards } from '../transferSlice'

export function InstantPaySelectCardScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const margin = useHorizontalMargin()
  const { bottom } = useSafeAreaInsets()
  const cards = useLoadable({ select: selectInstantPayCards, load: getInstantPayCards })
  // Memoised because a new object on each render would make every consumer of the context render
  // again. The focus check drops a late or repeated completion, for example when a card request
  // finishes after the user has already left, so it cannot pull them to TransferSummary.
  const context = useMemo(
    () => ({ complete: () => navigation.isFocused() && navigation.navigate('TransferSummary') }),
    [navigation],
  )

  // The provider has to enclose both the card rows and the add row for either of them to reach
  // complete.
  return (
    <InstantPaySelectCardContext value={context}>
      <LoadableView loadable={cards}>
        {(rows) => (
          <ScrollView contentContainerStyle={{ paddingBottom: bottom }}>
            <Text typography="h1" accessibilityRole="header" style={[styles.title, margin]}>
              {t('transfer-balance:instant-pay-select-card.title')}
            </Text>
            {rows.map((card) => (
              <Fragment key={card.id}>
                <PaymentMethodListPaymentMethodItem item={card} />
                <ListDivider />
              </Fragment>
            ))}
            <PaymentMethodListAddNewCard />
          </ScrollView>
        )}
      </LoadableView>
      {cards.status === 'refreshing' && <LoadingStateOverlay />}
    </InstantPaySelectCardContext>
  )
}

const styles = StyleSheet.create({
  title: { marginVertical: spacings.tiny },
})
