import { StyleSheet } from 'react-native'
import { LARGE_STICKER_WIDTH, StickerImage } from '@/core/chat/StickerImage'
import type { api } from '@/schema/api'
import type { MessageProps } from '../thread/MessageList'
import { IncomingMessage, OutgoingMessage } from './MessageFrame'

type Props = MessageProps<api.ChatMessage | api.Message> & { uri: string; name?: string }

export function OutgoingStickerMessage({ uri, name, ...props }: Props) {
  return <OutgoingMessage {...props} content={<StickerImage uri={uri} name={name} style={styles.sticker} />} />
}

export function IncomingStickerMessage({ uri, name, ...props }: Props) {
  const content = <StickerImage uri={uri} name={name} style={styles.sticker} />
  return <IncomingMessage {...props} reportable={false} content={content} />
}

const styles = StyleSheet.create({
  sticker: { width: LARGE_STICKER_WIDTH, height: LARGE_STICKER_WIDTH },
})
