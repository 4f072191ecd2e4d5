/*
 * Supplies the menu's rows in two layers. SwitchRow and InputRow are controlled and know nothing
 * of the store, while SettingSwitchRow and SettingTextRow bind them to one debug setting by its
 * key, reading the value from state.debug and dispatching the update listed under the same key.
 * LinkRow reuses InputRow with local state, for text that is sent off and not stored.
 */
import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { type SwitchSetting, switchSettings, type TextSetting, textSettings } from '@/core/debug/debugOperations'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import {
  colors,
  ListDivider,
  ListItem,
  Switch,
  spacings,
  Text,
  TextButton,
  TextInput,
  type TextInputProps,
} from '@/design'
import { DataRow } from '../DataRow'

type Action = { title: string; onPress: () => void }
type SwitchProps = { title: string; value: boolean; help?: ReactNode; onValueChange: (isOn: boolean) => void }

/**
 * The value and change handler travel to the Switch through the rest props. The title also serves
 * as the switch's accessibility label, since the visible text is a separate element.
 */
export function SwitchRow({ title, help, ...props }: SwitchProps) {
  return (
    <>
      <ListItem
        style={styles.switchRow}
        bodyContent={
          <View style={styles.line}>
            <Text typography="p2" style={styles.shrink}>
              {title}
            </Text>
            {help}
          </View>
        }
        endContent={<Switch accessibilityLabel={title} {...props} />}
      />
      <ListDivider />
    </>
  )
}

export function SettingSwitchRow({ title, setting }: { title: string; setting: SwitchSetting }) {
  const dispatch = useAppDispatch()
  // The same key picks the stored value here and the update operation below, so a setting has to
  // exist under one name in both places.
  const value = useAppSelector((state) => state.debug[setting])
  return (
    <SwitchRow title={title} value={value} onValueChange={(isOn) => dispatch(switchSettings[setting].update(isOn))} />
  )
}

type InputProps = TextInputProps & { title: string; note?: string; action: Action }

export function InputRow({ title, note, action, ...props }: InputProps) {
  // Only an explicit false locks the row; leaving editable out keeps it usable. Locking greys the
  // text and also disables the button, so Reset cannot change a value that the field itself
  // protects.
  const isLocked = props.editable === false
  // The caller's props are spread after the defaults and so win over them. A row with a note gives
  // the field the full width, and one without keeps it at 210.
  return (
    <DataRow title={title}>
      {note && (
        <Text typography="p3" color="mediumGray" style={styles.shrink}>
          {note}
        </Text>
      )}
      <View style={[styles.line, note ? styles.wide : styles.narrow]}>
        <TextInput
          typography="p2"
          color={isLocked ? 'mediumGray' : undefined}
          accessibilityLabel={title}
          returnKeyType="done"
          autoCapitalize="none"
          autoCorrect={false}
          style={styles.input}
          {...props}
        />
        <TextButton kind="text" size="small" omitPadding disabled={isLocked} {...action} />
      </View>
    </DataRow>
  )
}

type SettingProps = Omit<InputProps, 'action'> & {
  setting: TextSetting
  /** In place of "Reset". */
  action?: Action
  resetTo?: string
}

/**
 * Each keystroke is dispatched, so there is no separate save step. The value and change handler
 * come after the spread, which keeps a caller from detaching the field from its setting. When an
 * action is given, Reset is not shown and resetTo has no effect.
 */
export function SettingTextRow({ setting, action, resetTo = '', ...props }: SettingProps) {
  const dispatch = useAppDispatch()
  const value = useAppSelector((state) => state.debug[setting])
  const change = (text: string) => dispatch(textSettings[setting].update(text))
  return (
    <InputRow
      {...props}
      value={value}
      action={action ?? { title: 'Reset', onPress: () => change(resetTo) }}
      onChangeText={change}
    />
  )
}

export function LinkRow({
  title,
  buttonTitle,
  onSend,
}: {
  title: string
  buttonTitle: string
  onSend: (url: string) => void
}) {
  // Lives only as long as the row is mounted. The button sends the text just as typed, an empty
  // string included.
  const [url, setUrl] = useState('')
  return (
    <InputRow
      title={title}
      value={url}
      placeholder="URL"
      textContentType="URL"
      action={{ title: buttonTitle, onPress: () => onSend(url) }}
      onChangeText={setUrl}
    />
  )
}

const styles = StyleSheet.create({
  switchRow: { minHeight: 54, paddingVertical: spacings.tiny },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
  shrink: { flexShrink: 1 },
  narrow: { width: 210 },
  wide: { width: '100%' },
  input: { flex: 1, minWidth: 0, paddingVertical: spacings.tiny, borderBottomWidth: 1, borderColor: colors.lightGray },
})
