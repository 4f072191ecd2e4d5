/*
 * Draws one followed hashtag as a row that opens its items and offers to pin, unpin or remove it.
 * The row takes its data from props and its actions from useRowActions, which dispatches endpoint
 * thunks. followingHashtagsSlice answers those thunks by changing the list, and the row is drawn
 * again from there, so no state of its own is kept here.
 */
import { isFulfilled } from '@reduxjs/toolkit'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import {
  pinFollowingHashtag,
  unFollowHashtag,
  unPinFollowingHashtag,
  viewFollowingHashtag,
} from '@/core/api/endpoints/hashtag'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useCompactNumberFormat } from '@/core/format/numberHooks'
import { FollowedRow } from '@/core/search/FollowedRow'
import { useHashtagNavigation } from '@/core/search/hooks/useHashtagNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { animateNextLayout, TaggedText, Text } from '@/design'
import { home_hashtag_tap } from '@/screen/home/homeEvents'
import { useBusyAction } from '@/util/useBusyAction'
import type { FollowingHashtag } from './followingHashtagsSlice'

type Props = { followingHashtag: FollowingHashtag }

export function HomeFollowingHashtagsListItem({ followingHashtag }: Props) {
  const { t } = useTranslation()
  const { name, isPinned, newItemCount } = followingHashtag
  const { open, send } = useRowActions(name)
  // Names the action and also picks the texts: a pinned hashtag gives "unpin", and with it the key
  // "unpin-label".
  const pinning = isPinned ? 'unpin' : 'pin'

  const options = [
    {
      label: t('common:remove'),
      name: t('following-hashtags:a11y.remove-hashtag'),
      destructive: true,
      onPress: () => send('remove'),
    },
    {
      label: t(`following-hashtags:${pinning}-label`),
      name: t(`following-hashtags:a11y.${pinning}-hashtag`),
      onPress: () => send(pinning),
    },
  ]

  return (
    <FollowedRow isPinned={isPinned} newItemCount={newItemCount} options={options} onPress={open}>
      <FollowingHashtagItemContent followingHashtag={followingHashtag} />
    </FollowedRow>
  )
}

function FollowingHashtagItemContent({ followingHashtag: { name, followersCount, itemCount } }: Props) {
  const { t } = useTranslation()
  const { toCompactForm } = useCompactNumberFormat()
  // The keys are the placeholders of the translated text, so they have to match its names.
  const counts = { followers: toCompactForm(followersCount), itemCount: toCompactForm(itemCount) }
  return (
    <View style={styles.content}>
      <Text typography="p2">{`#${name}`}</Text>
      <TaggedText
        typography="p4"
        text={t('following-hashtags:followers-text', counts)}
        looks={{ grey: { typography: 'p4', color: 'mediumGray' } }}
      />
    </View>
  )
}

/**
 * Returns open for a tap on the row and send for its options, both bound to this hashtag.
 */
function useRowActions(hashtag: string) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const hashtags = useHashtagNavigation()
  const showToastOnError = useShowToastOnError()
  const { showToast } = useToast()
  const { run } = useBusyAction()
  // Each key is also the start of a translation key for the toast: "pin" leads to "pin-success".
  const changes = { remove: unFollowHashtag, pin: pinFollowingHashtag, unpin: unPinFollowingHashtag }

  function open() {
    // Not awaited, so the screen opens at once. When it succeeds, the slice sets the row's count
    // of new items to 0; a failure isn't shown to the user.
    dispatch(viewFollowingHashtag({ hashtag }), doNothingOnError())
    dispatch(home_hashtag_tap.trackThunk({ hashtag }))
    hashtags.navigate({ hashtag, initialTab: 'items' })
  }

  const send = (change: keyof typeof changes) =>
    run(async () => {
      // The row changes as soon as the request succeeds, so the animation has to be asked for
      // before the dispatch.
      if (change !== 'remove') animateNextLayout()
      const outcome = await dispatch(changes[change]({ hashtag }), showToastOnError())
      // After a removal the row has already left the list; the toast still works, as everything it
      // needs is held by this closure.
      if (isFulfilled(outcome)) showToast(t(`following-hashtags:${change}-success`))
    })

  return { open, send }
}

const styles = StyleSheet.create({
  content: { flex: 1 },
})
