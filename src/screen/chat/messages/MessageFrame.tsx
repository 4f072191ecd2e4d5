import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { createTimeInSeconds } from '@/core/chat/conversationUtil'
import { usePastTimeFormat } from '@/core/format/dateTimeHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import {
  CircleImage,
  Illustration,
  maxFontSizeMultipliers,
  PlatformPressable,
  spacings,
  Text,
  type TypographyKey,
  useIsAccessibilityFontScale,
} from '@/design'
import defaultProfile from '@/design/art/default-profile.svg'
import { api } from '@/schema/api'
import { TextBalloon } from './Balloon'
import { ReportButton, ReportConversationMessageButton } from './ReportButton'

export const SENDER_PHOTO_SIZE = 28

type AnyMessage = api.ChatMessage | api.Message

type FrameProps = { message: AnyMessage; content: ReactNode; footer?: ReactNode; style?: StyleProp<ViewStyle> }
type IncomingProps = FrameProps & { reportable?: boolean; profilePhoto?: ReactNode }
type TextProps = Pick<FrameProps, 'message' | 'style'> & { messageTypography?: TypographyKey; children: string }

/** A message of an item chat, as against one of a direct conversation. */
const isLegacyChatMessage = (message: AnyMessage) => message instanceof api.ChatMessage

const timeOf = (message: AnyMessage) => (isLegacyChatMessage(message) ? message.created : createTimeInSeconds(message))

export function OutgoingMessage({ message, content, footer, style }: FrameProps) {
  return (
    <View style={style}>
      <View style={[styles.row, styles.outgoing]}>
        <TimeLabel time={timeOf(message)} />
        {content}
      </View>
      {footer ? <View style={styles.outgoingFooter}>{footer}</View> : null}
    </View>
  )
}

export function IncomingMessage({ message, content, footer, style, reportable = true, profilePhoto }: IncomingProps) {
  return (
    <View style={style}>
      <View style={styles.row}>
        <View style={styles.photo}>{profilePhoto ?? <SenderPhoto message={message} />}</View>
        {content}
        <View style={styles.end}>
          {reportable &&
            (isLegacyChatMessage(message) ? (
              <ReportButton chatMessageId={message.id} />
            ) : (
              <ReportConversationMessageButton message={message} />
            ))}
          <View style={styles.time}>
            <TimeLabel time={timeOf(message)} />
          </View>
        </View>
      </View>
      {footer ? <View style={styles.incomingFooter}>{footer}</View> : null}
    </View>
  )
}

export function OutgoingTextMessage({ messageTypography, children, ...props }: TextProps) {
  const content = (
    <TextBalloon kind="outgoing" typography={messageTypography}>
      {children}
    </TextBalloon>
  )
  return <OutgoingMessage {...props} content={content} />
}

export function IncomingTextMessage({ messageTypography, children, ...props }: TextProps) {
  const content = (
    <TextBalloon kind="incoming" typography={messageTypography}>
      {children}
    </TextBalloon>
  )
  return <IncomingMessage {...props} content={content} />
}

export function TimeLabel({ time }: { time: number }) {
  const { format } = usePastTimeFormat()
  const isShort = useIsAccessibilityFontScale()
  return (
    <Text typography="p5" color="mediumGray" maxFontSizeMultiplier={maxFontSizeMultipliers.small} style={styles.label}>
      {format(time, isShort)}
    </Text>
  )
}

export function ProfileButton({ userId, uri, length }: { userId: string; uri: string; length: number }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  return (
    <PlatformPressable
      accessibilityLabel={t('accessibility:profile')}
      hitSlop={spacings.tiny}
      style={{ borderRadius: length / 2 }}
      onPress={() => navigation.push('PublicProfile', { userId })}
    >
      {uri ? <CircleImage uri={uri} length={length} /> : <Illustration source={defaultProfile} size={length} />}
    </PlatformPressable>
  )
}

function SenderPhoto({ message }: { message: AnyMessage }) {
  const sender = isLegacyChatMessage(message)
    ? { id: message.userId, photoUrl: message.photoUrl }
    : message.sender?.user
  return sender && <ProfileButton userId={String(sender.id)} uri={sender.photoUrl} length={SENDER_PHOTO_SIZE} />
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacings.tiny },
  outgoing: { justifyContent: 'flex-end', paddingStart: spacings.standard },
  photo: { width: SENDER_PHOTO_SIZE },
  end: { alignSelf: 'stretch', alignItems: 'flex-start' },
  time: { marginTop: 'auto' },
  label: { flexShrink: 0 },
  outgoingFooter: { alignItems: 'flex-end', marginTop: spacings.micro },
  incomingFooter: {
    alignItems: 'flex-start',
    marginTop: spacings.micro,
    marginStart: SENDER_PHOTO_SIZE + spacings.tiny,
  },
})
