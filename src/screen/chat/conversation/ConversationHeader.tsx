/*
 * Supplies the two ends of a conversation's header: the other participant's avatar and a menu for
 * blocking, archiving and reading the guidelines. Both find the participant through the
 * conversation context. Archiving goes through a confirmation dialog, and leaves the screen only
 * once the request has succeeded.
 */
import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { MoreOptionsMenu } from '@/core/ui/MoreOptionsMenu'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { type MenuOption, useDialog } from '@/design'
import { useBlockUserFlow } from '@/screen/public-profile/useBlockUser'
import { useBusyAction } from '@/util/useBusyAction'
import {
  useArchiveConversation,
  useConversation,
  useConversationContext,
  useGetOtherParticipantUserId,
} from '../state/conversationHooks'
import { LabeledAvatar } from '../thread/LabeledAvatar'

const TEXTS = 'conversation:header-menu-options'

export function ConversationHeaderTitle() {
  const userId = useGetOtherParticipantUserId()
  return userId ? <LabeledAvatar userId={userId} /> : null
}

export function ConversationHeaderEnd() {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  const { id } = useConversationContext()
  const { isBlocked, showConfirmationDialog } = useBlockUserFlow({ userId: useGetOtherParticipantUserId() })
  // Called for a new conversation as well, since hooks can't be conditional; the menu then leaves
  // the archive option out.
  const confirmArchiving = useConfirmArchiving(id.value)
  // Until the block state is known there is no telling whether to offer block or unblock, so the
  // whole menu waits. The return must stay below the hooks.
  if (isBlocked === undefined) return null

  const options: MenuOption[] = [
    {
      label: t(`${TEXTS}.${isBlocked ? 'unblock' : 'block'}-user`),
      destructive: true,
      onPress: showConfirmationDialog,
    },
    ...(id.type === 'conversation' ? [{ label: t(`${TEXTS}.archive-thread`), onPress: confirmArchiving }] : []),
    {
      label: t(`${TEXTS}.review-guidelines`),
      onPress: () => openPath(HelpCenterUrlPaths.ARTICLE.MARKETPLACE_GUIDELINES),
    },
  ]

  return <MoreOptionsMenu menuOptions={options} />
}

function useConfirmArchiving(conversationId: string) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { showDialog } = useDialog()
  const archiveConversation = useArchiveConversation()
  const { run } = useBusyAction()
  // Messages are held newest first, so index 0 is the latest one; it is undefined while none are
  // loaded.
  const newestMessageId = useConversation((entry) => entry.messages?.[0]?.id)

  async function archive() {
    // The user may have moved on while the request ran. Without the focus check, pop could close a
    // screen opened since. After a failure the conversation stays open.
    if (isFulfilled(await archiveConversation(conversationId, newestMessageId)) && navigation.isFocused())
      navigation.pop()
  }

  return () =>
    showDialog({
      title: t(`${TEXTS}.archive-thread-dialog.title`),
      bodyText: t(`${TEXTS}.archive-thread-dialog.body`),
      primaryButtonProps: { title: t('common:confirm'), onPress: () => run(archive) },
      secondaryButtonProps: { title: t('common:cancel') },
    })
}
