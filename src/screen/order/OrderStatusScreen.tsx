/*
 * Shows the state of one order as a list of sections laid out by the backend. useOrderPage loads
 * the order, reports failures, tracks the view and sets the header; the screen then draws each
 * component through drawSection from the shared contents. An order that is over replaces the whole
 * page, and a blocked one is covered by a loading overlay.
 */
import { type ComponentRef, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { getOrderStatusDetails } from '@/core/api/endpoints/orderStatus'
import type { ErrorHandler } from '@/core/api/errorResult'
import { logOnError } from '@/core/api/logOnError'
import { HeaderButton } from '@/core/navigation/HeaderButton'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { isLoading } from '@/core/store/loadable'
import { Boundary } from '@/core/ui/Boundary'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { useWeb } from '@/core/web/useWeb'
import { LoadingStateOverlay, READABLE_WIDTH, RefreshControl, spacings } from '@/design'
import { api } from '@/schema/api'
import { DaredarazodInfoModal } from './dialogs/DaredarazodInfoModal'
import { OrderOver } from './OrderOver'
import { order_status_view, os_nav_header_help } from './orderEvents'
import { isOrderOver, selectIsOrderBlocked, selectOrderStatus } from './orderStatusSlice'
import { drawSection } from './sections/drawSection'
import { useAlertLoadFailure } from './useFetchOrderStatus'
import { useOrder } from './useOrder'

function useOrderPage() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { itemId } = useOrder()
  const alertFailure = useAlertLoadFailure()
  // A load can fail after the user has moved on, and the focus check keeps its alert from
  // appearing over another screen.
  const tell: ErrorHandler = ({ friendlyErrorMessage, apiError }) => {
    if (navigation.isFocused()) alertFailure(friendlyErrorMessage, apiError?.error?.code)
  }
  const page = useLoadable({
    select: (state) => selectOrderStatus(state, itemId),
    load: () => getOrderStatusDetails({ id: itemId }),
    subject: itemId,
    // A return is asked for on the web site, which can open outside the app.
    freshForApp: 0,
    onError: tell,
    // Here only a canceled order raises the alert; any other failure is just logged.
    onFirstError: (failure) =>
      failure.apiError?.error?.code === api.Error.Code.CANCELED_ORDER ? tell(failure) : logOnError(failure),
  })

  const { status } = page
  // Moves one way, from opened to loading to seen, so that a visit is tracked at most once. If
  // stored data is already loaded when the screen opens, nothing is tracked until a refresh passes
  // through loading and back to loaded. A ref suits this because changing it need not cause a
  // render.
  const visit = useRef<'opened' | 'loading' | 'seen'>('opened')
  // An effect event reads the current itemId and dispatch, so the effect below can depend on
  // status alone.
  const trackView = useEffectEvent(() => void dispatch(order_status_view.trackThunk({ itemId })))
  useEffect(() => {
    // What the last visit has left is not what the user came to see.
    if (visit.current === 'opened' && isLoading({ status })) visit.current = 'loading'
    // A load that fails leaves the visit at loading, so a later success still counts as the view.
    if (visit.current !== 'loading' || status !== 'loaded') return
    visit.current = 'seen'
    trackView()
  }, [status])

  // Set in a layout effect so that the Help button is there before the screen is painted.
  useLayoutEffect(() => navigation.setOptions({ headerRight: () => <OrderStatusHeaderEnd /> }), [navigation])

  return { page, isBlocked: useAppSelector((state) => selectIsOrderBlocked(state, itemId)) }
}

export function OrderStatusScreen() {
  const { bottom } = useSafeAreaInsets()
  const { page, isBlocked } = useOrderPage()
  const scrollView = useRef<ComponentRef<typeof ScrollView>>(null)
  // Drives the scroll to the top. A refresh that brings the same trueState keeps the user's place;
  // at the first run the list may not be mounted, hence the optional call.
  const state = page.data?.trueState

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new step stands at the top, however far down it was taken
  useEffect(() => {
    scrollView.current?.scrollTo({ y: 0 })
  }, [state])

  // Applies only when there is no data to show. If a refresh fails after the order has loaded, the
  // page stays with the data it has.
  if (!page.data && isOrderOver(page.failure)) return <OrderOver message={page.failure.message} />

  return (
    <View style={styles.fill}>
      <LoadableView loadable={page}>
        {({ layout, contents }) => (
          <>
            <ScrollView
              ref={scrollView}
              testID="order-status"
              contentContainerStyle={[styles.page, { paddingBottom: bottom + spacings.xSmall }]}
              refreshControl={<RefreshControl refreshing={page.isRefreshing} onRefresh={() => page.refresh()} />}
            >
              {layout.components.map((component, place) => (
                <Boundary key={component.id || place} resetKey={contents}>
                  {drawSection(component, contents)}
                </Boundary>
              ))}
            </ScrollView>
            <ReturnPickupIntroduction contents={contents} />
          </>
        )}
      </LoadableView>
      {isBlocked && <LoadingStateOverlay />}
    </View>
  )
}

function OrderStatusHeaderEnd() {
  const { t } = useTranslation()
  const { track, openContactPage } = useOrder()

  function openHelp() {
    track(os_nav_header_help)
    openContactPage()
  }

  return <HeaderButton kind="text" title={t('common:help')} onPress={openHelp} />
}

/**
 * Opens the introduction dialog when the contents hold a DAREDARAZOD inquiry or info entry with at
 * least one dialog copy, and draws nothing otherwise.
 */
function ReturnPickupIntroduction({ contents }: { contents: api.OrderStatusContents }) {
  const { itemId } = useOrder()
  const { openURL } = useWeb()
  const inquiry = contents.inquiryContents.find(
    ({ kind, initialDialogCopies }) =>
      kind === api.OrderStatusInquiryContent.Kind.Kind_DAREDARAZOD && initialDialogCopies[0],
  )
  const info = contents.infoContents.find(
    ({ kind, initialDialogCopies }) =>
      kind === api.OrderStatusInfoContent.Kind.Kind_DAREDARAZOD && initialDialogCopies[0],
  )
  // The inquiry wins when both are found, and its copies and link are taken together. An inquiry
  // without a link does not borrow the one from the info entry; the dialog still appears, but its
  // button opens nothing.
  const copies = (inquiry ?? info)?.initialDialogCopies
  // An info entry can have several buttons, and the first with a URL is used: of two buttons where
  // only the second has one, the second is taken.
  const url = inquiry ? inquiry.action?.url : info?.buttonActions.find((action) => action.url)?.url
  if (!copies) return null
  return <DaredarazodInfoModal itemId={itemId} initialDialogCopies={copies} onPressCTA={() => url && openURL(url)} />
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { width: '100%', maxWidth: READABLE_WIDTH, alignSelf: 'center' },
})
