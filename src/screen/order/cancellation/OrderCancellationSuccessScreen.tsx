/*
 * Confirms a finished cancellation in one of two views, chosen by the route params: one for a
 * seller's first cancellation and a general one. The buttons and the hardware back button share
 * `leave`, which resets navigation to the root. A seller in the general view can also go straight
 * on to a new listing.
 */
import { useTranslation } from 'react-i18next'
import { openRoute, resetToRootScreen } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useHardwareBack } from '@/core/navigation/useHardwareBack'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Illustration, SuccessView, TaggedText, type TextProps, ZERO_STATE_TOP_SIZE } from '@/design'
import orderCancelled from '@/design/art/order-cancelled.svg'
import orderCancelledFirst from '@/design/art/order-cancelled-first.svg'

/**
 * Takes no arguments, so whatever a press or back handler passes in does not reach
 * `resetToRootScreen`.
 */
const leave = () => resetToRootScreen()

/** Every way out leads to the root: the order's page underneath is out of date. */
export function OrderCancellationSuccessScreen() {
  const { isSeller, isFirstCancelSeller } = useAppRouteParams('OrderCancellationSuccess')

  useHardwareBack(leave)

  // The first-time flag wins over `isSeller`: with both true, the first-time view appears and
  // there is no button for another listing.
  return isFirstCancelSeller ? <FirstTimeCancelSuccess /> : <CancelSuccess isSeller={isSeller} />
}

function FirstTimeCancelSuccess() {
  const { t } = useTranslation()
  return (
    <SuccessView
      top={<Illustration source={orderCancelledFirst} size={ZERO_STATE_TOP_SIZE} />}
      headline={t('order-status:cancel-success-first.title')}
      body={FirstTimeBody}
      primaryButtonProps={{ title: t('common:got-it'), onPress: leave }}
    />
  )
}

/**
 * Passed to `SuccessView` as a function so that it receives the body's text props and can hand
 * them on. The `more` key in `links` must match the `<more>` tag in the text, or the link has no
 * handler.
 */
function FirstTimeBody(textProps: TextProps) {
  const { t } = useTranslation()
  const helpCenter = useHelpCenter()
  return (
    <TaggedText
      {...textProps}
      text={`${t('order-status:cancel-success-first.body')}<more>${t('order-status:cancel-success-first.link')}</more>`}
      links={{ more: () => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.CANCELLATION) }}
    />
  )
}

function CancelSuccess({ isSeller }: { isSeller: boolean }) {
  const { t } = useTranslation()

  // The reset comes first and the listing opens after that navigation, so the new stack lands on
  // top of the root instead of being swept away by the reset.
  function listAnother() {
    leave()
    runAfterNavigation(() => openRoute('ListingStack', { mode: 'new' }))
  }

  return (
    <SuccessView
      top={<Illustration source={orderCancelled} size={ZERO_STATE_TOP_SIZE} />}
      headline={t('order-status:cancel-success.title')}
      body={t('order-status:cancel-success.body')}
      primaryButtonProps={{ title: t('order-status:cancel-success.cta1'), onPress: leave }}
      secondaryButtonProps={
        isSeller ? { title: t('order-status:cancel-success.cta2'), onPress: listAnother } : undefined
      }
    />
  )
}
