/*
 * Stands in for pull to refresh in the browser with a round button above the list. Wheel and touch
 * events both end in `follow`, which sets `isPulled`; from that, `enabled` and `refreshing` follow
 * whether the list moves down and the button can be pressed. A press closes the gap and then calls
 * `onRefresh`, and while `refreshing` is true a spinner takes the button's place.
 */
import { memo, type TouchEvent, useRef, useState, type WheelEvent } from 'react'
import { useTranslation } from 'react-i18next'
import { ActivityIndicator, type RefreshControlProps, StyleSheet, View } from 'react-native'
import { PlatformPressable } from '../button/PlatformPressable'
import { Icon } from '../icon/Icon'
import { colors, withOpacity } from '../tokens/colors'
import { spacings } from '../tokens/spacings'

const DIAMETER = 28
// The height that a finger needs.
const GAP = DIAMETER + 2 * spacings.tiny

/**
 * A browser has no pull to refresh. Here, whoever scrolls up at the top of the list, by wheel or by finger, pulls it
 * down a little, and finds the button in the gap, where it covers nothing. The keyboard's focus pulls too. The scroll
 * view arrives as `children`.
 */
export function RefreshControl({
  refreshing,
  enabled = true,
  progressViewOffset = 0,
  children,
  onRefresh,
}: RefreshControlProps) {
  const [isPulled, setIsPulled] = useState(false)
  const touchStart = useRef({ x: 0, y: 0 })
  // While refreshing, the list moves back up and only the spinner stays, floating above it.
  const isOpen = enabled && isPulled && !refreshing

  function follow({ lastElementChild }: Element, across: number, down: number) {
    // Relies on the markup below: the column with the list must stay the frame's last child, and
    // the scroll view the column's first.
    const list = lastElementChild?.firstElementChild
    // Mostly sideways movement changes nothing. A move of 3 across and 10 down opens the gap at
    // the top of the list, and any mainly upward move closes it.
    if (list && Math.abs(down) > Math.abs(across)) setIsPulled(down > 0 && list.scrollTop <= 0)
  }
  function followWheel({ currentTarget, deltaX, deltaY }: WheelEvent) {
    // A wheel that scrolls up reports a negative `deltaY`, while a finger pulling down moves by a
    // positive amount. The sign is turned so that both mean the same to `follow`.
    follow(currentTarget, -deltaX, -deltaY)
  }
  function followFinger({ currentTarget, touches }: TouchEvent) {
    const { x, y } = pointOf(touches)
    follow(currentTarget, x - touchStart.current.x, y - touchStart.current.y)
  }

  // The disc stays mounted while it is transparent, so that the keyboard can still reach it. Its
  // pointer events are off then, which lets clicks through to the list.
  return (
    <div
      style={frame}
      onWheel={followWheel}
      onTouchStart={({ touches }) => {
        touchStart.current = pointOf(touches)
      }}
      onTouchMove={followFinger}
    >
      {enabled && (
        <div
          style={{
            ...floating,
            top: progressViewOffset + spacings.tiny,
            opacity: isOpen || refreshing ? 1 : 0,
            pointerEvents: isOpen ? 'auto' : 'none',
          }}
        >
          <Disc refreshing={refreshing} onRefresh={onRefresh} onPulledChange={setIsPulled} />
        </div>
      )}
      <div style={{ ...column, transition: 'transform 150ms ease-out', ...(isOpen && pulled) }}>{children}</div>
    </div>
  )
}

const pointOf = ({ 0: finger }: TouchEvent['touches']) => ({ x: finger?.clientX ?? 0, y: finger?.clientY ?? 0 })

type DiscProps = Pick<RefreshControlProps, 'refreshing' | 'onRefresh'> & {
  /**
   * Pass a stable function here and as `onRefresh`, or the memo saves nothing.
   */
  onPulledChange: (isPulled: boolean) => void
}

/** Memoised because a list draws its refresh control again for every row that scrolls in. */
const Disc = memo(function Disc({ refreshing, onRefresh, onPulledChange }: DiscProps) {
  const { t } = useTranslation()
  return refreshing ? (
    <View style={styles.disc}>
      <ActivityIndicator size={16} color={colors.primary} accessibilityLabel={t('accessibility:loading')} />
    </View>
  ) : (
    <PlatformPressable
      accessibilityLabel={t('accessibility:refresh')}
      hitSlop={spacings.tiny}
      style={styles.disc}
      onFocus={() => onPulledChange(true)}
      onPress={() => {
        // Without this, the gap would open again as soon as refreshing ends.
        onPulledChange(false)
        onRefresh?.()
      }}
    >
      <Icon kind="reload_16" color={colors.primary} />
    </PlatformPressable>
  )
})

/**
 * `minHeight: 0` lets the column be smaller than its content, so the list scrolls inside it
 * instead of growing.
 */
const column = { display: 'flex', flexDirection: 'column', flexGrow: 1, minHeight: 0 } as const
const frame = { ...column, position: 'relative', overflow: 'clip' } as const
const floating = { position: 'absolute', zIndex: 1, alignSelf: 'center', transition: 'opacity 150ms ease-out' } as const
/**
 * With a `tiny` of 8 the list moves by 28 + 2 × 8 = 44, which leaves 8 above and below the disc.
 */
const pulled = { transform: `translateY(${GAP}px)` }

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
