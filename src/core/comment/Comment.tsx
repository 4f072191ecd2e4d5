import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useLogin } from '@/core/account/useLogin'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { useHashtagNavigation } from '@/core/search/hooks/useHashtagNavigation'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppSelector } from '@/core/store/hooks'
import { MoreOptionsMenu } from '@/core/ui/MoreOptionsMenu'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { AttributedString, colors, type MenuOption, spacings, useDialog } from '@/design'
import type { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { AVATAR_COLUMN, CommentLabeledAvatar } from './CommentLabeledAvatar'
import { flagOf, isHashtag, withSafeLinks } from './commentRules'
import { FlaggedComment } from './FlaggedComment'

type Props = {
  comment: api.Comment
  /** Of the item that is commented on. A seller's comments are labeled, and a seller may delete any. */
  sellerId?: string
  onDelete: (commentId: string) => Promise<unknown>
  onReport: (commentId: string) => Promise<unknown>
}

export function Comment(props: Props) {
  const { t } = useTranslation()
  const { comment, sellerId } = props
  const { author, body } = comment
  const viewerId = useAppSelector(selectCurrentUserID)
  const menuOptions = useMenuOptions(props, viewerId)
  const flag = flagOf(comment)
  if (!author) return null

  return (
    <View role="article" style={styles.comment}>
      <View style={styles.top}>
        <CommentLabeledAvatar
          userId={author.id}
          userName={author.name}
          userPhotoUrl={author.photoUrl}
          createTime={comment.created}
          isSelf={author.id === viewerId}
          isSeller={author.id === sellerId}
        />
        {!flag && <MoreOptionsMenu iconColor={colors.darkGray} style={styles.menu} menuOptions={menuOptions} />}
      </View>
      <View style={styles.body}>
        {flag ? <FlaggedComment body={t(`public-comments:${flag}`)} /> : body && <CommentBody body={body} />}
      </View>
    </View>
  )
}

function CommentBody({ body }: { body: api.AttributedString }) {
  const hashtags = useHashtagNavigation()
  const links = useDeepLinking('Comment')
  const value = useMemo(() => withSafeLinks(body), [body])

  const openLink = (index: number, text: string) =>
    isHashtag(text) ? hashtags.push({ hashtag: text }) : links.handle(value.links[index]?.url ?? '')

  return <AttributedString value={value} typography="p2" onLinkPress={openLink} />
}

function useMenuOptions({ comment, sellerId, onDelete, onReport }: Props, viewerId?: string): MenuOption[] {
  const { t } = useTranslation()
  const { showDialog } = useDialog()
  const { login } = useLogin()
  const helpCenter = useHelpCenter()
  const { isBusy, run } = useBusyAction()
  const isViewer = (userId?: string) => viewerId !== undefined && viewerId === userId

  const askToDelete = () =>
    showDialog({
      title: t('public-comments:delete-dialog.title'),
      bodyText: t('public-comments:delete-dialog.body'),
      primaryButtonProps: { title: t('common:delete'), onPress: () => run(() => onDelete(comment.id)) },
      secondaryButtonProps: { title: t('common:cancel') },
    })

  const remove = { label: t('common:delete'), destructive: true, disabled: isBusy, onPress: askToDelete }
  const report = {
    label: t('common:report'),
    disabled: isBusy,
    onPress: () => login(() => run(() => onReport(comment.id))),
  }
  const help = {
    label: t('public-comments:about-comments'),
    onPress: () => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.PUBLIC_COMMENTS),
  }

  if (isViewer(comment.author?.id)) return [remove, help]
  return isViewer(sellerId) ? [report, remove, help] : [report, help]
}

const styles = StyleSheet.create({
  // The last dot stands on the margin, not the glyph's box.
  menu: { marginEnd: -3 },
  comment: { paddingVertical: spacings.tiny },
  // Raised, or the text would cover its buttons' hit slop.
  top: { zIndex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacings.xSmall },
  body: { marginTop: spacings.micro, marginStart: AVATAR_COLUMN },
})
