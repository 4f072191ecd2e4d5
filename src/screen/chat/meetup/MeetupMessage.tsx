import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useWeb } from '@/core/web/useWeb'
import {
  AttributedString,
  colors,
  Frame,
  fromAPIButton,
  IconButton,
  Image,
  spacings,
  Text,
  TextButton,
  useIsAccessibilityFontScale,
} from '@/design'
import { api } from '@/schema/api'
import { illegalState, throwError } from '@/util/illegalState'
import { TimeLabel } from '../messages/MessageFrame'
import type { MessageProps } from '../thread/MessageList'
import { useHandleMeetupButtonAction } from './meetupHooks'

type Props = MessageProps<api.ChatMessage>
type ContentProps = { attributes: api.MeetupChatAttachment }

const meetupOf = (message: api.ChatMessage) =>
  message.attributes?.meetup ?? throwError(illegalState('MeetupMessage.tsx'))

export function OutgoingMeetupMessage({ message, style }: Props) {
  const attributes = meetupOf(message)
  return (
    <View style={style}>
      <MeetupMessageContent attributes={attributes} />
      <MeetupMessageFooter attributes={attributes} created={message.created} />
    </View>
  )
}

export function IncomingMeetupMessage({ message, style }: Props) {
  const attributes = meetupOf(message)
  const isRequest = attributes.type === api.MeetupChatAttachment.MessageType.PENDING
  return (
    <View style={style}>
      {isRequest ? (
        <MeetupMessageActionContent attributes={attributes} />
      ) : (
        <MeetupMessageContent attributes={attributes} />
      )}
      <MeetupMessageFooter attributes={attributes} created={message.created} />
    </View>
  )
}

function MeetupMessageContent({ attributes }: ContentProps) {
  return (
    <View style={styles.card}>
      <View style={styles.titleRow}>
        <Image source={{ uri: attributes.imageUrl }} urlTemplate="none" style={styles.image} />
        <Text typography="h5" style={styles.fill}>
          {attributes.title}
        </Text>
      </View>
      <Text typography="p2">{attributes.description}</Text>
      <Buttons attributes={attributes} layout="inline" />
    </View>
  )
}

function MeetupMessageActionContent({ attributes }: ContentProps) {
  return (
    <Frame style={styles.actionCard}>
      <Text typography="h3" style={styles.actionTitle}>
        {attributes.title}
      </Text>
      <Text typography="p2">{attributes.description}</Text>
      <Buttons attributes={attributes} layout={useIsAccessibilityFontScale() ? 'stacked' : 'shared'} />
    </Frame>
  )
}

function Buttons({ attributes, layout }: ContentProps & { layout: 'inline' | 'shared' | 'stacked' }) {
  const { handleMeetupButtonAction, isWaiting } = useHandleMeetupButtonAction()
  if (attributes.buttons.length === 0) return null

  return (
    <View style={styles[layout]}>
      {attributes.buttons.map((button, position) => {
        const { kind = 'filledPrimary', size = 'small' } = fromAPIButton(button)
        const action =
          attributes.buttonActions[position]?.action ?? api.MeetupChatAttachment.ButtonAction.Action.Action_UNKNOWN
        return (
          <TextButton
            key={button.title}
            kind={kind}
            size={size}
            title={button.title}
            omitPadding={layout === 'inline' && kind === 'text'}
            disabled={attributes.isDisabled || isWaiting(action)}
            style={layout === 'shared' && styles.fill}
            onPress={() => handleMeetupButtonAction(action)}
          />
        )
      })}
    </View>
  )
}

function MeetupMessageFooter({ attributes: { helpText, helpUrl }, created }: ContentProps & { created: number }) {
  const { t } = useTranslation()
  const { openURL } = useWeb()
  return (
    <View style={styles.footer}>
      <View style={[styles.help, styles.fill]}>
        {helpText?.string ? (
          <>
            <IconButton
              type={{ name: 'iconOnly', size: 'small' }}
              iconKind="help_outline_16"
              iconColor={colors.mediumGray}
              accessibilityLabel={t('common:help')}
              onPress={() => openURL(helpUrl)}
            />
            <AttributedString value={helpText} typography="p3" color="mediumGray" />
          </>
        ) : null}
      </View>
      <TimeLabel time={created} />
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  card: { padding: spacings.xSmall, borderRadius: 8, backgroundColor: colors.primaryHighlight },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny, marginBottom: spacings.tiny },
  image: { width: 32, height: 32, borderRadius: 16 },
  actionCard: { padding: spacings.standard },
  actionTitle: { marginBottom: spacings.xxSmall },
  inline: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacings.standard,
    marginTop: spacings.xxSmall,
  },
  shared: { flexDirection: 'row', gap: spacings.xxSmall, marginTop: spacings.xSmall },
  stacked: { gap: spacings.xxSmall, marginTop: spacings.xSmall },
  footer: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny, marginTop: spacings.micro },
  help: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
})
