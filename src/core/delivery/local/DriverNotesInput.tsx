import { StyleSheet } from 'react-native'
import { colors, spacings, TextInput, type TextInputProps } from '@/design'

type Props = Pick<TextInputProps, 'value' | 'placeholder' | 'onChangeText'> & { accessibilityLabel: string }

export function DriverNotesInput(props: Props) {
  return (
    <TextInput
      multiline
      scrollEnabled={false}
      blurOnSubmit={false}
      returnKeyType="default"
      typography="p3"
      style={styles.input}
      {...props}
    />
  )
}

const styles = StyleSheet.create({
  input: {
    minHeight: 112,
    padding: spacings.xxSmall,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.lightGray,
    textAlignVertical: 'top',
  },
})
