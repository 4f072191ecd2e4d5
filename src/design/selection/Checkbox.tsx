import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { colors } from '../tokens/colors'
import { MarkPressable, markStyles, spokenMark } from './MarkPressable'

interface Props {
  checked?: boolean | 'mixed'
  disabled?: boolean
  accessibilityLabel?: string
  style?: StyleProp<ViewStyle>
  testID?: string
  onPress?: () => void
}

const CHECK = 'M5 10.5l3.5 3.5L15 6.5'
const DASH = 'M5.5 10h9'

export function Checkbox({ checked = false, disabled = false, accessibilityLabel, style, testID, onPress }: Props) {
  const fill = { backgroundColor: disabled ? colors.mediumGray : colors.primary }

  return (
    <MarkPressable disabled={disabled} testID={testID} onPress={onPress}>
      <View
        {...spokenMark({ role: 'checkbox', label: accessibilityLabel, checked, disabled, onPress })}
        testID={onPress ? undefined : testID}
        style={[
          markStyles.mark,
          styles.square,
          checked ? fill : markStyles[disabled ? 'emptyDisabled' : 'empty'],
          style,
        ]}
      >
        {checked && (
          <Svg width={20} height={20} fill="none" stroke={colors.white} strokeLinecap="round" strokeLinejoin="round">
            <Path d={checked === 'mixed' ? DASH : CHECK} strokeWidth={2} />
          </Svg>
        )}
      </View>
    </MarkPressable>
  )
}

const styles = StyleSheet.create({
  square: { borderRadius: 2 },
})
