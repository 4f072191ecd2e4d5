/*
 * Gives the verification screens a shared layout, to which a caller adds its texts, main button,
 * busy state and any inputs. The help link and the PayPal button bring their own actions, so a
 * caller has nothing to pass for them.
 */
import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAddPayPal } from '@/core/payment/connect/connectHooks'
import { PaymentMethodBody } from '@/core/payment/PaymentMethodBody'
import { FormScreen } from '@/core/ui/FormScreen'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Frame, LoadingStateOverlay, spacings, TaggedText, Text, TextButton } from '@/design'
import type { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'

type Props = {
  title: string
  /** With a `<learn-more>` link. */
  explanation: string
  /**
   * When it is undefined the framed card is left out, as on the prompt for a user without a saved
   * card.
   */
  card?: api.PaymentMethod
  button: ReactNode
  /**
   * Stands for the step's own request; connecting PayPal is tracked separately.
   */
  isBusy: boolean
  /**
   * The step's inputs, placed below the card. The prompt step has none.
   */
  children?: ReactNode
}

/** Both steps: what it is about, the card, the step's own button, and PayPal as the other way. */
export function VerificationForm({ title, explanation, card, button, isBusy, children }: Props) {
  const helpCenter = useHelpCenter()
  // Runs from the link in the explanation: the key in links has to equal the tag name used in that
  // text.
  const learnMore = () => helpCenter.openPath(HelpCenterUrlPaths.TOPICS.PURCHASE)
  const footer = (
    <>
      {button}
      <BuyWithPayPalButton />
    </>
  )

  return (
    <FormScreen isBusy={isBusy} footer={footer}>
      <View style={styles.texts}>
        <Text typography="h1" accessibilityRole="header">
          {title}
        </Text>
        <TaggedText typography="p2" text={explanation} links={{ 'learn-more': learnMore }} />
      </View>
      {card && (
        <Frame style={styles.card}>
          <PaymentMethodBody method={card} />
        </Frame>
      )}
      {children}
    </FormScreen>
  )
}

/**
 * Keeps its own busy state, which does not reach the isBusy of the form. It therefore draws its
 * own overlay, fullscreen because the button itself sits in the footer.
 */
function BuyWithPayPalButton() {
  const { t } = useTranslation()
  const addPayPal = useAddPayPal()
  const { isBusy, run } = useBusyAction()
  return (
    <>
      <TextButton kind="outlinedPrimary" title={t('accessibility:buy-with-paypal')} onPress={() => run(addPayPal)} />
      {isBusy && <LoadingStateOverlay kind={{ name: 'standard', fullscreen: true }} />}
    </>
  )
}

const styles = StyleSheet.create({
  texts: { gap: spacings.tiny },
  card: { padding: spacings.xSmall },
})
