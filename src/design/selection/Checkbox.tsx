/*
 * Draws a checkbox by handing Mark a fill and a sign; Mark decides whether the sign shows and
 * whether the box takes presses. 'mixed' is truthy, so Mark shows the sign for it too, here as a
 * dash.
 */
import Svg, { Path } from 'react-native-svg'
import { colors } from '../tokens/colors'
import { Mark, type MarkProps } from './Mark'

const CHECK = 'M5 10.5l3.5 3.5L15 6.5'
const DASH = 'M5.5 10h9'

export function Checkbox({ checked = false, ...props }: MarkProps & { checked?: boolean | 'mixed' }) {
  const fill = { backgroundColor: props.disabled ? colors.mediumGray : colors.primary }
  return (
    <Mark role="checkbox" checked={checked} chosenStyle={fill} {...props}>
      <Svg width={20} height={20} fill="none" stroke={colors.white} strokeLinecap="round" strokeLinejoin="round">
        <Path d={checked === 'mixed' ? DASH : CHECK} strokeWidth={2} />
      </Svg>
    </Mark>
  )
}
