import { memo, type PointerEvent, type UIEvent, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { PlatformPressable } from '../button/PlatformPressable'
import { Icon } from '../icon/Icon'
import { colors, withOpacity } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import type { RefreshControlProps as Props } from './RefreshControl'

const DIAMETER = 28
/** How far down the list a mouse calls the button. */
const CALLING_DISTANCE = 96
const hasMouse = matchMedia('(hover: hover)').matches
// 44 by 44, also where a header's buttons reach 2 into the list.
const HIT_SLOP = { top: 4, right: 4, bottom: 14, left: 12 }

/**
 * A browser has no pull to refresh, so a button floats in the list's top corner, where it covers least. It shows while
 * the mouse is near or, without a mouse, while the list is at its top. The scroll view arrives as `children`.
 */
export function RefreshControl({
  refreshing,
  enabled = true,
  progressViewOffset = 0,
  buttonPlace = 'corner',
  children,
  onRefresh,
}: Props) {
  const [isCalled, setIsCalled] = useState(!hasMouse)
  const isShown = isCalled || refreshing

  function followMouse({ clientY, currentTarget }: PointerEvent) {
    setIsCalled(clientY - currentTarget.getBoundingClientRect().top < progressViewOffset + CALLING_DISTANCE)
  }
  function followScroll({ target, currentTarget }: UIEvent) {
    const list = currentTarget.lastElementChild
    if (target === list) setIsCalled(list.scrollTop <= 0)
  }
  const calls = hasMouse
    ? { onPointerMove: followMouse, onPointerLeave: () => setIsCalled(false) }
    : { onScrollCapture: followScroll }

  return (
    <div style={frame} {...calls}>
      {enabled && (hasMouse || isShown) && (
        <div
          style={{
            ...floating,
            ...places[buttonPlace],
            top: progressViewOffset + spacings.micro,
            ...(!isShown && unseen),
          }}
        >
          <Disc refreshing={refreshing} onRefresh={onRefresh} onCalledChange={setIsCalled} />
        </div>
      )}
      {children}
    </div>
  )
}

type DiscProps = Pick<Props, 'refreshing' | 'onRefresh'> & { onCalledChange: (isCalled: boolean) => void }

/** Memoised because a list draws its refresh control again for every row that scrolls in. */
const Disc = memo(function Disc({ refreshing, onRefresh, onCalledChange }: DiscProps) {
  const { t } = useTranslation()
  return refreshing ? (
    <View style={styles.disc}>
      <ActivityIndicator size={16} color={colors.primary} accessibilityLabel={t('accessibility:loading')} />
    </View>
  ) : (
    <PlatformPressable
      accessibilityLabel={t('accessibility:refresh')}
      hitSlop={HIT_SLOP}
      style={styles.disc}
      onFocus={() => onCalledChange(true)}
      onBlur={() => onCalledChange(!hasMouse)}
      onPress={() => onRefresh?.()}
    >
      <Icon kind="reload_16" color={colors.primary} />
    </PlatformPressable>
  )
})

const frame = { position: 'relative', display: 'flex', flexDirection: 'column', flexGrow: 1, minHeight: 0 } as const
const floating = { position: 'absolute', zIndex: 1, transition: 'opacity 150ms ease-out' } as const
const places = { corner: { right: spacings.micro }, middle: { alignSelf: 'center' } }
// The keyboard still finds it, but presses go to the first row.
const unseen = { opacity: 0, pointerEvents: 'none' } as const

const styles = StyleSheet.create({
  disc: {
    width: DIAMETER,
    height: DIAMETER,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: DIAMETER / 2,
    backgroundColor: colors.white,
    boxShadow: `0 1px 6px ${withOpacity(colors.black, 0.2)}`,
  },
})
