/*
 * Draws one row of a conversation in the form its attachments call for: a sticker, an item card
 * with a caption, or plain text. Each form has an outgoing and an incoming variant, chosen by
 * comparing the sender with the signed-in user. Tapping an item card leads from the conversation
 * to the chat about that item.
 */
import { View } from 'react-native'
import {
  getChatGuestId,
  getItemAttachment,
  getStickerAttachment,
  isBundleThumbnailKind,
  isMessageFrom,
} from '@/core/chat/conversationUtil'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppSelector } from '@/core/store/hooks'
import {
  colors,
  createStyleSheetWithGridsFactory,
  Icon,
  Image,
  Pressable,
  spacings,
  Text,
  useStyleSheetWithGrids,
} from '@/design'
import { api } from '@/schema/api'
import { BALLOON_RADIUS, Balloon, type BalloonKind, balloonTextColors } from '../messages/Balloon'
import { IncomingMessage, IncomingTextMessage, OutgoingMessage, OutgoingTextMessage } from '../messages/MessageFrame'
import { IncomingStickerMessage, OutgoingStickerMessage } from '../messages/StickerMessage'
import type { MessageProps } from '../thread/MessageList'

export function ConversationMessage(props: MessageProps<api.Message>) {
  const { message } = props
  // The selector hook sits above the early returns, so it runs on every render whatever the
  // message holds.
  const isOutgoing = isMessageFrom(message, useAppSelector(selectCurrentUserID))
  const sticker = getStickerAttachment(message)
  const item = getItemAttachment(message)

  // The sticker is tested first, so a message with both a sticker and an item shows the sticker,
  // and its text is not drawn.
  if (sticker) {
    const StickerMessage = isOutgoing ? OutgoingStickerMessage : IncomingStickerMessage
    return <StickerMessage {...props} uri={sticker.imageURL} name={sticker.name} />
  }
  if (item) {
    const content = (
      <ItemThumbnailAndTextBalloon kind={isOutgoing ? 'outgoing' : 'incoming'} message={message} item={item} />
    )
    if (isOutgoing) return <OutgoingMessage {...props} content={content} />
    // Incoming item cards are passed as not reportable, unlike the sticker and text rows, which
    // leave that prop to its default.
    return <IncomingMessage {...props} reportable={false} content={content} />
  }
  const TextMessage = isOutgoing ? OutgoingTextMessage : IncomingTextMessage
  return (
    <TextMessage {...props} messageTypography="p2">
      {message.text}
    </TextMessage>
  )
}

type BalloonProps = { kind: BalloonKind; message: api.Message; item: api.Item }

function ItemThumbnailAndTextBalloon({ kind, message, item }: BalloonProps) {
  const navigation = useAppNavigation()
  const styles = useStyleSheetWithGrids(createStyles)
  const userId = useAppSelector(selectCurrentUserID)
  const isBundle = isBundleThumbnailKind(message)
  // This is a colour's name, not its value: Text takes the name, while Icon below needs it looked
  // up in colors.
  const color = balloonTextColors[kind]

  function openChat() {
    // The chat is keyed by item and guest, so the guest has to be worked out from the message, the
    // item and the current user. When no guest is found the tap does nothing.
    const guestId = getChatGuestId({ message, item, userId })
    const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_CHAT_SYSTEM_COMPONENT
    if (guestId) navigation.navigate('Chat', { itemId: item.id, guestId, chatSource })
  }

  // A bundle is drawn as a stack: an empty card first, then the photo, which lies on top because
  // it is rendered later. A single item gets just the photo, across the full width of the balloon.
  return (
    <Pressable accessibilityRole="button" style={styles.pressable} onPress={openChat}>
      <Balloon kind={kind} style={styles.balloon}>
        <View style={styles.picture}>
          {isBundle && <View style={[styles.card, styles.cardBehind]} />}
          <Image
            source={{ uri: item.photoUrl }}
            urlTemplate="medium"
            accessibilityLabel={item.name}
            accessibilityIgnoresInvertColors
            style={isBundle ? [styles.card, styles.cardInFront] : styles.photo}
          />
        </View>
        <View style={styles.caption}>
          <Text typography="p2" color={color} numberOfLines={2} style={styles.text}>
            {message.text}
          </Text>
          <Icon kind="right_24" color={colors[color]} />
        </View>
      </Balloon>
    </Pressable>
  )
}

/**
 * The padding of 0 lets the picture reach the balloon's edges. For a bundle, the front card starts
 * xSmall from the top and the back card medium. With cards of side s the picture is xSmall + s +
 * medium high and the back card ends at medium + s, so xSmall stays free beneath it. The back card
 * is absolute and adds no height, which is why the front card's bottom margin has to make that
 * room.
 */
const createStyles = createStyleSheetWithGridsFactory((grids) => ({
  pressable: { flexShrink: 1, width: grids.width(7) },
  balloon: { padding: 0, borderWidth: 1, borderColor: colors.ultraLightGray },
  picture: { backgroundColor: colors.paperWhite },
  photo: { aspectRatio: 1 },
  card: { width: grids.width(5), height: grids.width(5), borderRadius: BALLOON_RADIUS },
  cardInFront: { margin: spacings.xSmall, marginBottom: spacings.medium },
  cardBehind: { position: 'absolute', top: spacings.medium, start: spacings.medium, backgroundColor: colors.lightGray },
  caption: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.xSmall,
    paddingHorizontal: spacings.xSmall,
    paddingVertical: spacings.xxSmall,
  },
  text: { flex: 1 },
}))
