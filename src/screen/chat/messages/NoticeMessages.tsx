import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { type IconKind, Illustration } from '@/design'
import systemAvatar from '@/design/art/avatar-system.svg'
import teamAvatar from '@/design/art/avatar-team.svg'
import { api } from '@/schema/api'
import { illegalState, throwError } from '@/util/illegalState'
import { useChatContext, useCurrentUserIsSeller } from '../state/chatHooks'
import type { MessageProps } from '../thread/MessageList'
import { TextAndButtonBalloon, TextBalloon } from './Balloon'
import { IncomingMessage, SENDER_PHOTO_SIZE } from './MessageFrame'

type Props = MessageProps<api.ChatMessage>

const { Target, ActionType } = api.ChatSystemAttributes

export function IncomingSystemMessage(props: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const isSeller = useCurrentUserIsSeller()
  const { message: text, attributes } = props.message
  const { target, actionType } = attributes?.system ?? throwError(illegalState('NoticeMessages.tsx'))
  if (target === Target.UNKNOWN || target === (isSeller ? Target.GUEST : Target.HOST)) return null

  if (actionType === ActionType.ACTION_NONE) {
    return (
      <Notice {...props} avatar={systemAvatar}>
        <TextBalloon kind="incoming" typography="p2" style={styles.system}>
          {text}
        </TextBalloon>
      </Notice>
    )
  }
  if (actionType !== ActionType.ACTION_PAYMENT_VERIFICATION) return null
  return (
    <Notice {...props} avatar={systemAvatar}>
      <TextAndButtonBalloon
        text={text}
        textTypography="p2"
        buttonText={t('chat:system.verify-now')}
        style={styles.system}
        buttonOnPress={() => navigation.navigate('CardVerification', { screen: 'CardVerificationPrompt' })}
      />
    </Notice>
  )
}

const adminIcons = new Map<string, IconKind>([
  ['question', 'help_outline_16'],
  ['tips', 'flag_16'],
  ['warning', 'warning_outline_16'],
])

export function IncomingAdminMessage(props: Props) {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  const entry = props.message.attributes?.admin?.data[0]
  if (!entry) return null

  return (
    <Notice {...props} avatar={teamAvatar}>
      <TextAndButtonBalloon
        title={entry.subject}
        titleIcon={adminIcons.get(entry.type)}
        text={entry.body}
        textTypography="p3"
        buttonText={t('common:learn-more')}
        buttonOnPress={() => openPath(HelpCenterUrlPaths.ARTICLE.dynamic(String(entry.articleId)))}
      />
    </Notice>
  )
}

export function IncomingAuthenticateRequest(props: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { openPath } = useHelpCenter()
  const { itemId } = useChatContext()
  const isSeller = useCurrentUserIsSeller()
  const canBegin = useAppSelector((state) => isSeller && canBeAuthenticated(state.entity.itemDetails[itemId]))

  return (
    <Notice {...props} avatar={systemAvatar}>
      <TextAndButtonBalloon
        text={props.message.message}
        textTypography="p2"
        buttonText={t(canBegin ? 'selling:authenticate' : 'common:learn-more')}
        buttonOnPress={() =>
          canBegin
            ? navigation.navigate('ItemAuthentication', { itemId })
            : openPath(HelpCenterUrlPaths.ARTICLE.WHAT_IS_VENDARO_AUTHENTICATE)
        }
      />
    </Notice>
  )
}

function canBeAuthenticated(detail: api.ItemDetail | undefined) {
  const { PENDING_REVIEW, APPROVED } = api.AuthenticItemStatus.Status
  const status = detail?.AuthenticItemStatus?.status
  return !!detail?.AuthenticItemCriteria && status !== PENDING_REVIEW && status !== APPROVED
}

/** The frame of what the marketplace itself writes. */
function Notice({ avatar, children, ...props }: Props & { avatar: number; children: ReactNode }) {
  const photo = <Illustration source={avatar} size={SENDER_PHOTO_SIZE} />
  return <IncomingMessage {...props} reportable={false} profilePhoto={photo} content={children} />
}

const styles = StyleSheet.create({
  system: { backgroundColor: '#fff4f4' },
})
