/*
 * Explains that a debit card could not be added and offers three ways on: back to try again, over
 * to a direct deposit, or out to a help article. The direct deposit path first completes the
 * surrounding add-card flow through its context and only then opens the transfer screen. Both
 * buttons that leave the screen check focus first, so a second tap during the transition does
 * nothing.
 */
import { use } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { openRoute } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { PaymentMethodAddCardContext } from '@/core/payment/paymentContexts'
import { FormScreen } from '@/core/ui/FormScreen'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { spacings, Text, TextButton } from '@/design'

export function AddDebitCardErrorScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const helpCenter = useHelpCenter()
  // May be missing when no provider surrounds the screen, hence the optional call below; the route
  // is still opened in that case.
  const addCard = use(PaymentMethodAddCardContext)

  // The modal has a "TransferBalance" of its own, and the transfer must not go on in there.
  function switchToDirectDeposit() {
    // Without this check a quick double tap could complete the flow twice and queue two openings
    // of TransferBalance.
    if (!navigation.isFocused()) return
    // Completing comes first and the route opening is deferred until that navigation has run, so
    // that TransferBalance is not opened from within the flow being left.
    addCard?.complete()
    runAfterNavigation(() => openRoute('TransferBalance'))
  }

  return (
    <FormScreen>
      <View style={styles.explanation}>
        <Text typography="h1" accessibilityRole="header">
          {t('transfer-balance:add-debit-card-error.title')}
        </Text>
        <Text typography="p2">{t('transfer-balance:add-debit-card-error.reason')}</Text>
      </View>
      <View style={styles.actions}>
        <Text typography="p2" style={styles.centered}>
          {t('transfer-balance:add-debit-card-error.want-to-use-instant-pay')}
        </Text>
        <TextButton
          kind="filledPrimary"
          title={t('transfer-balance:add-debit-card-error.try-again')}
          onPress={() => navigation.isFocused() && navigation.pop()}
        />
        <Text typography="p2" color="mediumGray" style={styles.centered}>
          {t('transfer-balance:add-debit-card-error.or')}
        </Text>
        <Text typography="p2" style={styles.centered}>
          {t('transfer-balance:add-debit-card-error.request-direct-deposit')}
        </Text>
        <TextButton
          kind="filledPrimary"
          title={t('transfer-balance:add-debit-card-error.direct-deposit')}
          onPress={switchToDirectDeposit}
        />
        <TextButton
          kind="text"
          size="small"
          title={t('transfer-balance:add-debit-card-error.contact-us')}
          onPress={() => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.DEBIT_CARD_ERROR)}
        />
      </View>
    </FormScreen>
  )
}

/**
 * flexGrow lets the explanation take the spare height, which pushes the actions towards the bottom
 * on tall displays.
 */
const styles = StyleSheet.create({
  explanation: { flexGrow: 1, gap: spacings.xSmall },
  actions: { gap: spacings.xxSmall },
  centered: { textAlign: 'center' },
})
