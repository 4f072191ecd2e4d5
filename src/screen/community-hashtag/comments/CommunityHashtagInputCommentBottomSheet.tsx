/*
 * Shows the bottom sheet in which a comment on a hashtag is written and sent. The component only
 * draws; `useNewComment` holds the text, the validity and the sending. Typed text is sanitized on
 * its way into the state, and a submit goes through the busy guard to `postHashtagComment`.
 * Tracking, closing the sheet and `onPosted` follow only on success.
 */
import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { MAX_COMMENT_LENGTH, removeExtraLineBreaks, sanitizeHashtags } from '@/core/comment/commentText'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { BottomSheetContent } from '@/core/ui/sheet/BottomSheetContent'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { useTyped } from '@/core/ui/typed/useTyped'
import { spacings, TaggedText, Text, TextButton, TextField } from '@/design'
import { useBusyAction } from '@/util/useBusyAction'
import { community_page_comment_comp } from '../communityEvents'
import { postHashtagComment } from './commentOperations'

/**
 * Text over the limit isn't cut off: the count turns to the negative colour and the button is
 * disabled until the user shortens it.
 */
export function CommunityHashtagInputCommentBottomSheet() {
  const { t } = useTranslation()
  const { text, setText, canSubmit, submit } = useNewComment()
  const label = t('community-hashtag:comment')

  return (
    <BottomSheetScreen title={t('community-hashtag:new-comment-title')} dynamicContentHeight>
      <BottomSheetContent>
        <View style={styles.labelRow}>
          <Text typography="h6">{label}</Text>
          <TaggedText
            text={t('public-comments:input-char-count', { count: text.length, max: MAX_COMMENT_LENGTH })}
            typography="p4"
            color="mediumGray"
            looks={{ bold: { typography: 'p4', color: text.length > MAX_COMMENT_LENGTH ? 'negative' : 'mediumGray' } }}
          />
        </View>
        <TextField
          kind="textarea"
          autoFocus
          value={text}
          accessibilityLabel={label}
          textInputStyle={styles.input}
          onChangeText={setText}
          onSubmitEditing={submit}
        />
        <TextButton
          kind="filledPrimary"
          title={t('community-hashtag:add-comment')}
          disabled={!canSubmit}
          style={styles.button}
          onPress={submit}
        />
      </BottomSheetContent>
    </BottomSheetScreen>
  )
}

function useNewComment() {
  const { hashtag, onPosted } = useAppRouteParams('CommunityHashtagInputCommentBottomSheet')
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showToastOnError = useShowToastOnError()
  const { isBusy, run } = useBusyAction()
  const { text, setText, send } = useTyped(`comment on #${hashtag}`)
  // The limit itself is still allowed. `length` counts UTF-16 units, so an emoji such as 🎸 counts
  // as 2.
  const isValid = text.length > 0 && text.length <= MAX_COMMENT_LENGTH

  async function post() {
    // Extra line breaks go at sending and not while typing, so the count above the field still
    // includes them.
    const comment = { hashtag, text: removeExtraLineBreaks(text) }
    const isPosted = await send(async () =>
      isFulfilled(await dispatch(postHashtagComment(comment), showToastOnError())),
    )
    // After a failure the sheet stays open, so the user can try again.
    if (!isPosted) return
    dispatch(community_page_comment_comp.trackThunk({ community: hashtag }))
    // The user may have left the sheet while the request was running, and `goBack` would then
    // close some other screen. The completed comment is tracked before this check, so it counts
    // either way.
    if (!navigation.isFocused()) return
    navigation.goBack()
    onPosted?.()
  }

  return {
    text,
    setText: (typed: string) => setText(sanitizeHashtags(typed)),
    canSubmit: isValid && !isBusy,
    // The keyboard's submit doesn't pass through the disabled button, so validity is checked here
    // again.
    submit: () => void (isValid && run(post)),
  }
}

const styles = StyleSheet.create({
  labelRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: spacings.tiny,
  },
  input: { maxHeight: 132 },
  button: { marginTop: spacings.standard },
})
