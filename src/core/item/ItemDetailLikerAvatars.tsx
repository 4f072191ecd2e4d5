/*
 * Shows who likes an item as a cluster of up to three overlapping avatars, optionally with an
 * ellipsis and a count. The likers come from the store and are requested when they are missing
 * there. Until they arrive, and when nobody likes the item, nothing is drawn.
 */
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { getLikeDetails } from '@/core/api/endpoints/item'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { Avatar } from '@/core/user/Avatar'
import { colors, maxFontSizeMultipliers, Pressable, spacings, TaggedText, Text } from '@/design'
import { makeSelectItemLikers, useItemSelector } from './itemSelectors'

type Props = {
  itemId: string
  showEllipses?: boolean
  showLikedCountText?: boolean
  style?: StyleProp<ViewStyle>
  onPress?: () => void
}

const RING = 32
const RIPPLE = { borderless: true }
/** From the cluster's left edge, for one, two and three users. */
const PLACES = [[0], [0, 16], [0, 19, 38]]

export function ItemDetailLikerAvatars({ itemId, showEllipses, showLikedCountText, style, onPress }: Props) {
  const { t } = useTranslation()
  const likers = useItemSelector(makeSelectItemLikers, itemId)
  // An empty list is not missing: it has been loaded, and asking again would bring nothing new.
  const isMissing = !likers

  useEffectWithAutoCleanup(
    ({ dispatchWAC }) => {
      // While the likers stay missing the dependencies don't change, so a failed request is not
      // repeated for the same item.
      if (isMissing) dispatchWAC(getLikeDetails({ itemId }), doNothingOnError())
    },
    [itemId, isMissing],
  )

  if (!likers?.length) return null
  // Users without an id are dropped before the cut to three, so a later liker takes the free
  // place. The ellipsis and the count still go by the full list.
  const users = likers.flatMap(({ user }) => (user?.id ? [user] : [])).slice(0, PLACES.length)
  // Two users give [0, 16], and the cluster is 16 + 32 = 48 wide. If no user has an id, the index
  // is -1 and the list of places is empty.
  const places = PLACES[users.length - 1] ?? []
  // Without a handler it is a plain View, so it isn't announced as a button.
  const Frame = onPress ? Pressable : View

  return (
    <Frame
      style={[styles.column, style]}
      {...(onPress && { accessibilityRole: 'button', android_ripple: RIPPLE, onPress })}
    >
      <View style={styles.line}>
        <View style={{ width: (places.at(-1) ?? 0) + RING, height: RING }}>
          {users.map(({ id, name, photoUrl }, index) => (
            <Avatar
              key={id}
              userId={id}
              userName={name}
              userPhotoUrl={photoUrl}
              accessibilityLabel={t('accessibility:profile-pic-of', { name })}
              style={[styles.ring, { left: places[index], zIndex: users.length - index }]}
            />
          ))}
        </View>
        {showEllipses && likers.length > PLACES.length && <Text typography="p3">{t('common:ellipsis')}</Text>}
      </View>
      {showLikedCountText && (
        // It stands beside the item's name, which needs the room.
        <TaggedText
          typography="p4"
          color="primary"
          maxFontSizeMultiplier={maxFontSizeMultipliers.small}
          text={t('item-detail:liked-by-count', { count: likers.length })}
        />
      )}
    </Frame>
  )
}

/**
 * The minimum width equals three rings, 38 + 32 = 70, so the column is no narrower with fewer
 * likers. The rings are absolute, which is why their parent sets its size itself.
 */
const styles = StyleSheet.create({
  column: { minWidth: 70, alignItems: 'center', gap: spacings.nano },
  line: { flexDirection: 'row', alignItems: 'center' },
  ring: { position: 'absolute', width: RING, height: RING, borderRadius: RING / 2, backgroundColor: colors.white },
})
