import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { useAutoLike } from '@/core/item/useAutoLike'
import { useLoginAsBuyer } from '@/core/item/useLoginAsBuyer'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import {
  AttributedString,
  colors,
  fromAPIButton,
  fromAPIColor,
  LoadingStateOverlay,
  spacings,
  TextButton,
  useHorizontalPadding,
} from '@/design'
import { api } from '@/schema/api'
import { chatPostChatMessage } from '@/screen/chat/chatOperations'
import { useBusyAction } from '@/util/useBusyAction'
import { useItemActions } from '../hooks/useItemActions'
import { usePurchaseItemFlow } from '../purchase/usePurchaseItemFlow'
import { RequestAuthenticationDialog, RequestVendaroLocalDialog } from './RequestDialogs'

type Props = { content: api.ItemDetailCTABannerContent }

const { Type } = api.ItemDetailCTABannerContent

export function ItemDetailCTABanner({ content }: Props) {
  const inset = useHorizontalPadding()
  const backgroundColor = colors[fromAPIColor(content.backgroundColor) ?? 'transparent']
  return (
    <View style={[styles.banner, inset, { backgroundColor }]}>
      <View style={styles.message}>
        {content.message && <AttributedString value={content.message} typography="p2" />}
      </View>
      <CTA content={content} />
    </View>
  )
}

function CTA({ content: { type, cta, itemId } }: Props) {
  const itemDetailContextId = useItemDetailContext().itemDetailState.id
  const { list } = useItemActions(itemId)
  const { startPurchaseItemFlow, purchaseItemModals } = usePurchaseItemFlow({ itemId })
  const { autoLike } = useAutoLike()
  const request = useRequestToSeller(itemId)

  const actions: Record<number, () => void> = {
    [Type.Type_SELL_SIMILAR_ITEM]: () => list('similar'),
    [Type.Type_REQUEST_VENDARO_NOW]: request.ask,
    [Type.Type_REQUEST_AUTHENTICATE]: request.ask,
    [Type.Type_BUY_NOW]() {
      startPurchaseItemFlow()
      autoLike({ itemId, itemDetailContextId })
    },
  }
  const onPress = actions[type]
  if (!cta || !onPress) return null
  const { kind = 'outlinedPrimary', size } = fromAPIButton(cta)

  return (
    <View>
      <TextButton kind={kind} size={size} title={cta.title} onPress={onPress} />
      {purchaseItemModals}
      {type === Type.Type_REQUEST_VENDARO_NOW && <RequestVendaroLocalDialog {...request.dialogProps('local')} />}
      {type === Type.Type_REQUEST_AUTHENTICATE && (
        <RequestAuthenticationDialog itemId={itemId} {...request.dialogProps('authentication')} />
      )}
      {request.isBusy && <LoadingStateOverlay kind={{ name: 'standard', fullscreen: true }} />}
    </View>
  )
}

/** A request reaches the seller as an ordinary message in the item's chat. */
function useRequestToSeller(itemId: string) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const loginAsBuyer = useLoginAsBuyer()
  const { showToast } = useToast()
  const showDialogOnError = useShowDialogOnError()
  const { isBusy, run } = useBusyAction()
  const itemDetailStateId = useItemDetailContext().itemDetailState.id
  const [visible, setVisible] = useState(false)

  async function send(guestId: string, message: string) {
    const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_ITEM_DETAIL_CTA_BANNER
    const post = chatPostChatMessage({ data: { itemId, guestId, message }, chatSource, itemDetailStateId })
    if (chatPostChatMessage.fulfilled.match(await dispatch(post, showDialogOnError()))) {
      showToast(t('item-detail:request.sent'))
    }
  }

  const dialogProps = (topic: 'local' | 'authentication') => ({
    visible,
    onTapClose: () => setVisible(false),
    onTapRequest: () => loginAsBuyer(itemId, (userId) => run(() => send(userId, t(`item-detail:request.${topic}`)))),
  })

  return { isBusy, ask: () => setVisible(true), dialogProps }
}

const styles = StyleSheet.create({
  // Large text sends the button below.
  banner: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacings.xSmall,
    paddingVertical: spacings.xxSmall,
  },
  message: { flex: 1, minWidth: '55%' },
})
