import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { colors } from '../tokens/colors'
import { MarkPressable, markStyles, spokenMark } from './MarkPressable'

interface Props {
  selected?: boolean
  disabled?: boolean
  accessibilityLabel?: string
  style?: StyleProp<ViewStyle>
  onPress?: () => void
}

export function Radio({ selected = false, disabled = false, accessibilityLabel, style, onPress }: Props) {
  const tint = disabled ? colors.mediumGray : colors.primary

  return (
    <MarkPressable disabled={disabled} style={style} onPress={onPress}>
      <View
        {...spokenMark({ role: 'radio', label: accessibilityLabel, checked: selected, disabled, onPress })}
        style={[
          markStyles.mark,
          styles.circle,
          selected ? [styles.chosen, { borderColor: tint }] : markStyles[disabled ? 'emptyDisabled' : 'empty'],
          !onPress && style,
        ]}
      >
        {selected && <View style={[styles.dot, { backgroundColor: tint }]} />}
      </View>
    </MarkPressable>
  )
}

const styles = StyleSheet.create({
  circle: { borderRadius: 10 },
  chosen: { borderWidth: 2, backgroundColor: colors.paperWhite },
  dot: { width: 10, height: 10, borderRadius: 5 },
})
