/*
 * Shows an item's heart and like count, and turns a press into a like or an unlike. Whether the
 * heart is full is read from the store, so a press doesn't move it directly: the press calls the
 * like hook, and the heart animates when the stored state changes. The count comes from a selector
 * that gets both the store's state and the item.
 */
import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Animated, { Easing, interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { useLogin } from '@/core/account/useLogin'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { item_like } from '@/core/item/itemEvents'
import { selectLikeCount } from '@/core/item/myLikesSlice'
import { useLikeUnlike } from '@/core/item/useLikeUnlike'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { colors, Icon, Pressable, spacings, Text } from '@/design'
import { api } from '@/schema/api'

const HEART_MOTION = { duration: 150, easing: Easing.out(Easing.quad) }
const RIPPLE = { borderless: true }

/**
 * Undefined when the store has no entry for the item, which the button takes as not liked.
 */
const useLikeState = (itemId: string) => useAppSelector((state) => state.myLikes.itemsState[itemId]?.state)

export function ItemDetailLikes({ item }: { item: api.Item }) {
  return (
    <View style={styles.column}>
      <ToggleItemLikeStatusButton itemId={item.id} />
      <ItemLikeText item={item} />
    </View>
  )
}

function ToggleItemLikeStatusButton({ itemId }: { itemId: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { login } = useLogin()
  const { likeItem, unlikeItem } = useLikeUnlike()
  const itemDetailStateId = useItemDetailContext().itemDetailState.id
  const likeState = useLikeState(itemId)
  // 'adding' counts as liked, so the heart fills while the like is still under way.
  const isLiked = likeState === 'added' || likeState === 'adding'

  function press() {
    const likeType = api.TrackRequest.LikeType.LIKE_FROM_BUTTON_1
    // Sent before login is called, so a press that gets no further than the login is tracked too.
    dispatch(item_like.trackThunk({ itemId, likeType, itemDetailStateId }))
    login(() => {
      // Only 'added' and undefined lead to a change. In a state between them, such as 'adding', a
      // press is tracked but does nothing more.
      if (likeState === 'added') unlikeItem(itemId)
      if (likeState === undefined) likeItem(itemId)
    })
  }

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t(isLiked ? 'accessibility:unlike' : 'accessibility:like')}
      android_ripple={RIPPLE}
      hitSlop={spacings.tiny}
      style={styles.button}
      onPress={press}
    >
      <Heart isFull={isLiked} />
    </Pressable>
  )
}

function Heart({ isFull }: { isFull: boolean }) {
  // Starts from the present state, so an item already liked opens with a full heart and no motion.
  // Later changes animate through the effect.
  const progress = useSharedValue(Number(isFull))
  useEffect(() => progress.set(withTiming(Number(isFull), HEART_MOTION)), [progress, isFull])
  const outline = useAnimatedStyle(() => ({ opacity: 1 - progress.get() }))
  // The filled heart grows past its size and settles: its scale is 0.5 at progress 0, 1.25 at 0.7
  // and 1 at the end, which makes 0.875 at 0.35. An unlike takes the same path backwards. The
  // outline's opacity is the remainder, so one layer fades as the other appears.
  const filling = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ scale: interpolate(progress.get(), [0, 0.7, 1], [0.5, 1.25, 1]) }],
  }))
  return (
    <View style={styles.heart}>
      <Animated.View style={outline}>
        <Icon kind="like_24" color={colors.darkGray} />
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, filling]}>
        <Icon kind="like_filled_24" color={colors.primary} />
      </Animated.View>
    </View>
  )
}

function ItemLikeText({ item }: { item: api.Item }) {
  const { t } = useTranslation()
  const count = useAppSelector((state) => selectLikeCount(state, item))
  return (
    <Text typography="p4">
      <Text typography="h7">{count} </Text>
      {t('item-detail:likes-count', { count })}
    </Text>
  )
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: spacings.micro },
  // Raised, or the count would cover its hit slop.
  button: { padding: spacings.nano, zIndex: 1 },
  heart: { transform: [{ scale: 1.15 }] },
})
