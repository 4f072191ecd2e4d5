import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useAppDispatch } from '@/core/store/hooks'
import { useWeb } from '@/core/web/useWeb'
import { AttributedString, spacings, Text, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'
import { ResendLabelDialog } from '../dialogs/ResendLabelDialog'
import { ShippingLabelSizeSelectionDialog } from '../dialogs/ShippingLabelSizeSelectionDialog'
import { useCreateLabelFlow } from '../label/useCreateLabelFlow'
import { os_set_paper_size_tap, os_shipping_link, os_shipping_resend, os_shipping_url } from '../orderEvents'
import { ServerButton } from '../ServerButton'
import { useOrder } from '../useOrder'

const { ButtonAction, LinkAction } = api.OrderStatusShippingContent.CTAContent

type Props = {
  data: api.OrderStatusShippingContent.CTAContent
  confirmationDialog?: api.ShippingLabelCreation.Dialog | null
  shippingLabelPaperSizeOptions: api.ShippingLabelPaperSizeOption[]
}

export function ShippingCTA({ data, confirmationDialog, shippingLabelPaperSizeOptions }: Props) {
  const { title, text, linkActions, button, buttonAction } = data
  const dispatch = useAppDispatch()
  const { openURL } = useWeb()
  const { itemId, track } = useOrder()
  const { initiateCreateLabelFlow } = useCreateLabelFlow()
  const [dialog, setDialog] = useState<'paperSize' | 'resend'>()
  const close = () => setDialog(undefined)

  function openLink(index: number, svalue: string) {
    const action = linkActions[index]
    if (action?.kind === LinkAction.Kind.Kind_WEB) {
      dispatch(os_shipping_link.trackThunk({ itemId, svalue }))
      openURL(action.url)
    } else if (action?.kind === LinkAction.Kind.Kind_SET_LABEL_PAPER_SIZE) {
      track(os_set_paper_size_tap)
      setDialog('paperSize')
    }
  }

  function press() {
    if (buttonAction?.kind === ButtonAction.Kind.Action_URL) {
      dispatch(os_shipping_url.trackThunk({ itemId, svalue: button?.title ?? '' }))
      openURL(buttonAction.url)
    } else if (buttonAction?.kind === ButtonAction.Kind.Action_CREATE_LABEL) {
      track(os_shipping_resend)
      initiateCreateLabelFlow({ confirmationDialog })
    } else if (buttonAction?.kind === ButtonAction.Kind.Action_RETURN_RESEND) {
      track(os_shipping_resend)
      setDialog('resend')
    }
  }

  return (
    <View style={[styles.block, useHorizontalMargin()]}>
      <Text typography="h6">{title}</Text>
      <View style={styles.row}>
        {text?.string ? (
          <View style={styles.text}>
            <AttributedString value={text} typography="p2" onLinkPress={openLink} />
          </View>
        ) : null}
        {button?.title && buttonAction ? (
          <ServerButton button={button} style={!text?.string && styles.fill} onPress={press} />
        ) : null}
      </View>
      {shippingLabelPaperSizeOptions.length > 0 && (
        <ShippingLabelSizeSelectionDialog
          shippingLabelPaperSizeOptions={shippingLabelPaperSizeOptions}
          visible={dialog === 'paperSize'}
          onClose={close}
        />
      )}
      {buttonAction?.kind === ButtonAction.Kind.Action_RETURN_RESEND && (
        <ResendLabelDialog visible={dialog === 'resend'} onCloseButtonPress={close} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  block: { paddingVertical: spacings.tiny },
  // Large text sends the button below.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacings.tiny },
  text: { flex: 1, minWidth: '50%' },
  fill: { flex: 1 },
})
