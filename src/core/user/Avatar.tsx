/*
 * Draws a user's round photo, or a default picture, with a badge for users who have completed
 * their verifications. Name and photo come from the props first and then from the user in the
 * store. The verified flag comes from the stored profile alone, so without a `userId` there is no
 * badge. The `size` sets the diameter and also decides when the badge shows and how it is styled.
 */
import { StyleSheet, View, type ViewProps } from 'react-native'
import { useAppSelector } from '@/core/store/hooks'
import { CircleImage, colors, Icon, Illustration, spokenPicture, withOpacity } from '@/design'
import defaultProfile from '@/design/art/default-profile.svg'

const diameters = { small: 28, regular: 48, medium: 64, large: 80 }

type Props = ViewProps & {
  userId?: string
  userName?: string
  userPhotoUrl?: string
  size?: keyof typeof diameters
  alwaysShowVerifiedIcon?: boolean
  highlightedVerifiedIcon?: boolean
  /** Only where the name doesn't stand beside it: a screen reader would say it twice. */
  accessibilityLabel?: string
}

export function Avatar({
  userId,
  userName,
  userPhotoUrl,
  size = 'small',
  alwaysShowVerifiedIcon = false,
  highlightedVerifiedIcon = false,
  accessibilityLabel,
  style,
  ...props
}: Props) {
  const user = useAppSelector((state) => (userId === undefined ? undefined : state.entity.users[userId]))
  const isVerified = useAppSelector(
    (state) => userId !== undefined && state.entity.userProfiles[userId]?.hasCompletedVerifications === true,
  )
  // The photo is drawn only when both name and uri are non-empty. `??` passes over null and
  // undefined but not an empty string, so an empty `userPhotoUrl` gives the default picture even
  // if the store has a photo.
  const name = userName ?? user?.name
  const uri = userPhotoUrl ?? user?.photoUrl
  const length = diameters[size]
  // A small avatar shows the badge only with `alwaysShowVerifiedIcon`, the other sizes whenever
  // the user is verified.
  const isSmall = size === 'small'
  // The highlight needs the size `large`; at the others the flag changes nothing.
  const regularBadge = size === 'large' && highlightedVerifiedIcon ? styles.highlightedBadge : styles.plainBadge

  // Without a label the avatar is hidden from screen readers. `props` is spread last, so a
  // caller's own accessibility props win.
  return (
    <View
      {...(accessibilityLabel ? spokenPicture(accessibilityLabel) : { 'aria-hidden': true })}
      style={[styles.centered, style]}
      {...props}
    >
      {name && uri ? (
        <View aria-hidden>
          <CircleImage uri={uri} length={length} />
          {isVerified && (!isSmall || alwaysShowVerifiedIcon) && (
            <View style={[styles.badge, styles.centered, isSmall ? styles.smallBadge : regularBadge]}>
              <Icon kind={isSmall ? 'verification_badge_16' : 'verification_badge'} color={colors.white} />
            </View>
          )}
        </View>
      ) : (
        <Illustration source={defaultProfile} size={length} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  centered: { alignItems: 'center', justifyContent: 'center' },
  badge: { position: 'absolute' },
  plainBadge: { right: -2, bottom: -2 },
  smallBadge: { right: -4, bottom: -4, borderRadius: 8, boxShadow: `0 2px 2px ${withOpacity(colors.mediumGray, 0.2)}` },
  highlightedBadge: {
    right: 0,
    bottom: 0,
    width: 32,
    height: 32,
    borderRadius: 16,
    backgroundColor: colors.white,
    boxShadow: `0 0 4px ${withOpacity(colors.black, 0.16)}`,
  },
})
