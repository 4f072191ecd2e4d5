/*
 * Draws a dark bubble with an arrow that points at the anchor. It stays transparent until onLayout
 * has reported its size; then placeBeside gives the position and the side, and the arrow is set
 * from both. The position is in window coordinates, so the parent has to begin in the window's
 * corner.
 */
import { type ReactNode, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { IconButton } from '../button/IconButton'
import { PlatformPressable } from '../button/PlatformPressable'
import { Text } from '../text/Text'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import { placeBeside, type Rect, type Side, type Size } from './placeBeside'

export type TooltipContentProps = {
  body?: ReactNode
  includeCloseButton?: boolean
  onPress?: () => void
  onRequestClose: () => void
}

type Props = TooltipContentProps & { anchor: Rect; side?: Side }

/**
 * Shared by the bubble's style and the arrow, which has to keep off the rounded corners.
 */
const RADIUS = 8
const ARROW = 12

export function TooltipBubble({ anchor, side, body, includeCloseButton, onPress, onRequestClose }: Props) {
  const { t } = useTranslation()
  const window = useWindowDimensions()
  const [size, setSize] = useState<Size>()
  // At a window edge the bubble is pushed in and no longer centered on the anchor, so the arrow's
  // tip is reckoned from the anchor's middle: x 0, width 24 and a left of 8 give 12 - 8 = 4.
  const place = size && placeBeside({ anchor, size, window, side, align: 'center', gap: spacings.xxSmall })
  // Without onPress the body is a plain View and doesn't react to presses.
  const Body = onPress ? PlatformPressable : View

  return (
    <View
      role="tooltip"
      style={[
        styles.bubble,
        { maxWidth: window.width - 2 * spacings.tiny },
        place ? { left: place.left, top: place.top } : styles.unplaced,
      ]}
      onLayout={(event) => setSize(event.nativeEvent.layout)}
    >
      {place && <Arrow tipX={anchor.x + anchor.width / 2 - place.left} bubbleWidth={size.width} side={place.side} />}
      <Body {...(onPress && { onPress, hitSlop: spacings.xxSmall })} style={styles.body}>
        {typeof body === 'string' ? (
          <Text typography="p3" color="white" style={styles.text}>
            {body}
          </Text>
        ) : (
          body
        )}
      </Body>
      {includeCloseButton && (
        <IconButton
          type={{ name: 'iconOnly', size: 'small' }}
          iconKind="close_16"
          iconColor={colors.white}
          accessibilityLabel={t('common:close')}
          style={styles.close}
          onPress={onRequestClose}
        />
      )}
    </View>
  )
}

/**
 * tipX counts from the bubble's left edge. In a bubble 200 wide, 100 gives left 94; 4 would give
 * -2 and is held at 8; 198 is held at 200 - 8 - 12 = 180. The arrow sits on the edge that faces
 * the anchor, so a bubble on top has it at the bottom. The offset 1 - 6 = -5 puts the rotated
 * square's center 1 inside that edge.
 */
function Arrow({ tipX, bubbleWidth, side }: { tipX: number; bubbleWidth: number; side: Side }) {
  const left = Math.max(RADIUS, Math.min(tipX - ARROW / 2, bubbleWidth - RADIUS - ARROW))
  return <View style={[styles.arrow, { left, [side === 'top' ? 'bottom' : 'top']: 1 - ARROW / 2 }]} />
}

const styles = StyleSheet.create({
  bubble: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    padding: spacings.xxSmall,
    borderRadius: RADIUS,
    backgroundColor: colors.darkGray,
    boxShadow: '0 2px 3px rgba(0, 0, 0, 0.12)',
  },
  unplaced: { opacity: 0 },
  arrow: {
    position: 'absolute',
    width: ARROW,
    height: ARROW,
    borderRadius: 2,
    backgroundColor: colors.darkGray,
    transform: [{ rotate: '45deg' }],
  },
  body: { flexShrink: 1 },
  text: { maxWidth: 280 },
  close: { marginStart: spacings.xxSmall },
})
