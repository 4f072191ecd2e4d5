/*
 * Shows the comments of a hashtag as one paged list, with the top items as its header. Rows are
 * read from the hashtag's entry in the store and fetched page by page with `loadComments`.
 * Deleting and reporting dispatch their own requests, and the slice writes the answers back into
 * the same rows. Rows, header and empty notice take the hashtag from context rather than from
 * props.
 */
import { isFulfilled } from '@reduxjs/toolkit'
import { useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useLogin } from '@/core/account/useLogin'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { Comment } from '@/core/comment/Comment'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { faceOf } from '@/core/store/pagedList'
import { type PagedListRef, PagedListView } from '@/core/ui/list/PagedListView'
import { usePagedList } from '@/core/ui/list/usePagedList'
import { useToast } from '@/core/ui/toast/useToast'
import { Divider, spacings, Text, TextButton, useHorizontalPadding } from '@/design'
import type { api } from '@/schema/api'
import { itemIdAsKey } from '@/util/lists'
import { toMS } from '@/util/toMS'
import { useCommunityHashtagContext } from '../communityContext'
import { SPACE_BELOW_LISTS } from '../FloatingCta'
import { selectHashtag } from '../hashtagSlice'
import { CommunityHashtagItemsList } from './CommunityHashtagItemsList'
import { deleteHashtagComment, loadComments, reportHashtagComment } from './commentOperations'

/**
 * Kept outside the component so that its identity is the same on each render of the list.
 */
const renderRow = (comment: api.Comment) => <CommentRow key={comment.id} comment={comment} />

export function CommunityHashtagCommentsTab() {
  const { hashtag } = useCommunityHashtagContext()
  const userId = useAppSelector(selectCurrentUserID)
  const showToastOnError = useShowToastOnError()
  const listRef = useRef<PagedListRef<api.Comment>>(null)
  const comments = usePagedList({
    // There is no entry for the hashtag until a first request about it is pending, hence the
    // optional access.
    select: (state) => selectHashtag(state, hashtag)?.commentContent,
    // Without a `pageToken` this asks for the first page.
    load: (pageToken) => loadComments(hashtag, pageToken),
    subject: userId,
    freshFor: toMS({ min: 1 }),
    onError: showToastOnError(),
  })
  // A failed list is passed on below with the status `loaded`, and `empty` then holds the retry
  // notice, so the failure shows under the header instead of replacing the whole list.
  const hasFailed = faceOf(comments) === 'failed'

  // What the user has just posted stands first, and the list may be scrolled far down.
  const [newest] = comments.rows
  // Tells when to scroll up: if the user posts and the first row changes from their comment 'a' to
  // their comment 'b', the effect below runs. Pages added at the end leave the id as it is, and
  // someone else's comment on top gives undefined; neither scrolls. With no rows the id is
  // undefined as well, even if `userId` is too.
  const ownNewestId = newest?.author?.id === userId ? newest?.id : undefined
  useEffect(() => {
    if (ownNewestId) listRef.current?.scrollToOffset({ offset: 0, animated: false })
  }, [ownNewestId])

  return (
    <PagedListView
      ref={listRef}
      // The top items stay when the comments can't be loaded.
      list={hasFailed ? { ...comments, status: 'loaded' } : comments}
      keyOf={itemIdAsKey}
      renderRow={renderRow}
      ListHeaderComponent={TopRows}
      empty={hasFailed ? <FailedComments onRetry={comments.refresh} /> : <EmptyComments />}
      contentContainerStyle={styles.content}
    />
  )
}

/**
 * Passed to the list as a component type. Defined inline there, it would be a new type on each
 * render, and the carousel would be mounted anew and lose its scroll position.
 */
function TopRows() {
  const { t } = useTranslation()
  // One props object for both headings, so the padding hook runs once per render.
  const title = {
    typography: 'h5',
    accessibilityRole: 'header',
    style: [styles.title, useHorizontalPadding()],
  } as const
  return (
    <>
      <Text {...title}>{t('community-hashtag:top-items')}</Text>
      <CommunityHashtagItemsList />
      <Divider width="thick" style={styles.divider} />
      <Text {...title}>{t('community-hashtag:comments')}</Text>
    </>
  )
}

function CommentRow({ comment }: { comment: api.Comment }) {
  const { t } = useTranslation()
  const { hashtag } = useCommunityHashtagContext()
  const dispatch = useAppDispatch()
  const showToastOnError = useShowToastOnError()
  const { showToast } = useToast()

  // Success doesn't take the row out of the list: the slice puts the comment from the answer in
  // its place, if the answer has one.
  const remove = (commentId: string) => dispatch(deleteHashtagComment(hashtag, commentId), showToastOnError())

  async function report(commentId: string) {
    // The dispatched promise resolves for a failed request too, so the outcome must be checked
    // before thanking the user; the error toast comes from the second argument.
    const outcome = await dispatch(reportHashtagComment(hashtag, commentId), showToastOnError())
    if (isFulfilled(outcome)) showToast(t('public-comments:reported-toast'))
  }

  return (
    <View style={useHorizontalPadding()}>
      <Comment comment={comment} onDelete={remove} onReport={report} />
    </View>
  )
}

/**
 * Passes no `onPosted` to the sheet, unlike the floating button, because the user is already on
 * the comments tab here.
 */
function EmptyComments() {
  const { t } = useTranslation()
  const { hashtag } = useCommunityHashtagContext()
  const navigation = useAppNavigation()
  const { login } = useLogin()
  return (
    <View style={styles.notice}>
      <Text typography="h4" style={styles.centered}>
        {t('community-hashtag:empty-state-comments.headline')}
      </Text>
      <Text typography="p2" color="mediumGray" style={styles.centered}>
        {t('community-hashtag:empty-state-comments.body')}
      </Text>
      <TextButton
        kind="filledPrimary"
        iconKind="comment_plus_24"
        title={t('community-hashtag:comment')}
        style={styles.button}
        onPress={() => login(() => navigation.navigate('CommunityHashtagInputCommentBottomSheet', { hashtag }))}
      />
    </View>
  )
}

function FailedComments({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation()
  return (
    <View style={styles.notice}>
      <Text typography="p2" color="mediumGray" style={styles.centered}>
        {t('public-comments:load-failed')}
      </Text>
      <TextButton kind="text" title={t('common:retry')} onPress={onRetry} />
    </View>
  )
}

const styles = StyleSheet.create({
  content: { paddingBottom: SPACE_BELOW_LISTS },
  title: { marginTop: spacings.xSmall, marginBottom: spacings.tiny },
  divider: { marginTop: spacings.xSmall },
  notice: { alignItems: 'center', gap: spacings.micro, padding: spacings.xSmall },
  centered: { textAlign: 'center' },
  button: { marginTop: spacings.xxSmall },
})
