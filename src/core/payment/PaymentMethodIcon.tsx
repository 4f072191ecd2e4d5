/*
 * Draws a small card-shaped frame with the mark for one kind of payment method in it. The marks
 * take their grey fill from the group around them, unless they spread the shared line style. The
 * table is a Record over the kinds, so a new kind doesn't compile until it has a mark.
 */
import type { ReactNode } from 'react'
import { View, type ViewProps } from 'react-native'
import Svg, { Circle, G, Path, Rect } from 'react-native-svg'
import { colors, spokenPicture } from '@/design'
import { type PaymentMethodIconType, paymentMethodAccessibilityHintFromType } from './paymentKinds'

/**
 * For marks drawn as strokes: the fill of none overrides the grey that the group would pass down.
 */
const line = { fill: 'none', stroke: colors.mediumGray, strokeWidth: 3, strokeLinecap: 'round' } as const

/** Plain shapes stand in for the providers' own marks, which come with their contracts. */
const MARKS: Record<PaymentMethodIconType, ReactNode> = {
  visa: <Path d="M17 8.5h12l-6 9H11z" />,
  'master-card': (
    <>
      <Circle cx={23.5} cy={13} r={6} opacity={0.45} />
      <Circle cx={16.5} cy={13} r={6} />
    </>
  ),
  'american-express': <Path d="M12 17a8 8 0 0 1 16 0z" />,
  discover: <Path d="M11 15.5c3-6 6-6 9-2.5s6 3.5 9-2.5" {...line} />,
  'pay-pal': <Circle cx={20} cy={13} r={5} {...line} />,
  'pay-later': <Path d="M20 8a5 5 0 1 0 5 5" {...line} />,
  venmo: <Path d="m20 6.5 6.5 6.5-6.5 6.5-6.5-6.5z" />,
  quadpay: <Path d="M12.5 10v6m5-6v6m5-6v6m5-6v6" {...line} />,
  'apple-pay': <Rect x={14.5} y={7.5} width={11} height={11} rx={3} />,
}

type Props = ViewProps & { type: PaymentMethodIconType }

/**
 * The remaining props are spread after the spoken description, so what a caller passes, such as
 * aria-hidden, wins.
 */
export function PaymentMethodIcon({ type, ...props }: Props) {
  // The frame is 39 by 25 in a canvas of 40 by 26, moved in by half a unit, so that the stroke
  // centred on its edge isn't cut off.
  return (
    <View {...spokenPicture(paymentMethodAccessibilityHintFromType(type))} {...props}>
      <Svg width={40} height={26}>
        <Rect x={0.5} y={0.5} width={39} height={25} rx={4} fill={colors.white} stroke={colors.lightGray} />
        <G fill={colors.mediumGray}>{MARKS[type]}</G>
      </Svg>
    </View>
  )
}
