import Svg, { Circle, Ellipse, G, Path } from 'react-native-svg'
import { colors } from '@/design'

const box = { width: 20, height: 20, viewBox: '0 0 20 20', 'aria-hidden': true } as const

export const AppleLogo = () => (
  <Svg {...box} fill={colors.white}>
    <Ellipse cx={11.9} cy={2.6} rx={2.7} ry={1.3} transform="rotate(-48 11.9 2.6)" />
    <Path d="M10.2 5.9C9.2 5.9 8.2 5 6.7 5 4.4 5 2.2 6.9 2.2 10.5c0 4 2.8 8.7 5 8.7 1.2 0 1.7-.8 3.1-.8s1.8.8 3.1.8c1.7 0 3.4-2.9 4.2-5-3.2-1.4-3.4-5.6-.5-7.3C16.2 5.6 14.9 5 13.7 5c-1.5 0-2.6.9-3.5.9z" />
  </Svg>
)

export const GoogleLogo = () => (
  <Svg {...box}>
    <G fill="none" strokeWidth={3.6}>
      <Path stroke="#EA4335" d="M15.3 4.4A7.7 7.7 0 0 0 3.1 6.6" />
      <Path stroke="#FBBC05" d="M3.1 6.6a7.7 7.7 0 0 0 0 6.8" />
      <Path stroke="#34A853" d="M3.1 13.4a7.7 7.7 0 0 0 11.9 2.5" />
      <Path stroke="#4285F4" d="M15 15.9a7.7 7.7 0 0 0 2.7-5.7H10" />
    </G>
  </Svg>
)

const LETTER =
  'M8 19v-7.5H5.2V8.3H8V5.8C8 2.8 9.7 1 12.5 1c.9 0 1.7.1 2.5.2V4h-1.5c-1.4 0-2 .7-2 1.9v2.4h3.3l-.5 3.2h-2.8V19z'

export const FacebookLogo = () => (
  <Svg {...box} fill={colors.white}>
    <Path d={LETTER} />
  </Svg>
)

/** The logo on its own disc, for a light ground. */
export const FacebookBadge = ({ size }: { size: number }) => (
  <Svg width={size} height={size} viewBox="-8 -8 36 36" aria-hidden>
    <Circle cx={10} cy={10} r={18} fill="#1877F2" />
    <Path d={LETTER} fill={colors.white} />
  </Svg>
)
