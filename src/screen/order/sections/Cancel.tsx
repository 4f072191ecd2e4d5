import { useEffect, useEffectEvent } from 'react'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { useWeb } from '@/core/web/useWeb'
import { AttributedString, spacings, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'
import { useStartCancellation } from '../cancellation/useOnCancelReasonAction'
import { os_footer_cancel_init, os_footer_cancel_url } from '../orderEvents'
import { ServerButton } from '../ServerButton'
import { useOrder } from '../useOrder'

const { Kind } = api.OrderStatusCancelContent.LinkAction

export function Cancel({
  content: { ctaText, linkActions, button, reasons },
}: {
  content: api.OrderStatusCancelContent
}) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { openURL } = useWeb()
  const { itemId, track } = useOrder()
  const { cancelItem } = useAppRouteParams('OrderStatus')
  const startCancellation = useStartCancellation()

  const startAsked = useEffectEvent(() => {
    navigation.setParams({ cancelItem: undefined })
    startCancellation(reasons)
  })
  useEffect(() => {
    if (cancelItem) startAsked()
  }, [cancelItem])

  function cancel() {
    track(os_footer_cancel_init)
    startCancellation(reasons)
  }

  function openLink(index: number) {
    const action = linkActions[index]
    if (action?.kind === Kind.Kind_CANCEL_REASONS) cancel()
    if (action?.kind !== Kind.Kind_WEB) return
    dispatch(os_footer_cancel_url.trackThunk({ itemId, url: action.url }))
    openURL(action.url)
  }

  return (
    <View style={[styles.row, useHorizontalMargin()]}>
      {ctaText && (
        <View style={styles.text}>
          <AttributedString value={ctaText} typography="p3" style={!button && styles.centred} onLinkPress={openLink} />
        </View>
      )}
      {button && <ServerButton button={button} defaultSize="small" onPress={cancel} />}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacings.xSmall,
    paddingVertical: spacings.standard,
  },
  // With large text the button goes below.
  text: { flexGrow: 1, flexShrink: 1, flexBasis: '50%' },
  centred: { textAlign: 'center' },
})
