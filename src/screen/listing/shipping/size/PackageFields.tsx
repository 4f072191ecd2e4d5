import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import type { WeightInput } from '@/core/delivery/weights'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { spacings, TaggedText, TextField, type TextFieldProps, type TextInputHandle } from '@/design'
import { type Dimensions, parseWeightText, validateSizeAttribute } from '../packageInput'

type WeightProps = {
  weight: WeightInput
  onChange: (key: keyof WeightInput, value: number) => void
  /** Answers whether the field may keep the focus. */
  onFocus: () => boolean
}

export function WeightFields({ weight, onChange, onFocus }: WeightProps) {
  const { t } = useTranslation()
  const inputs = { pounds: useRef<TextInputHandle>(null), ounces: useRef<TextInputHandle>(null) }

  const propsOf = (key: keyof WeightInput) => ({
    ref: inputs[key],
    value: weight[key],
    accessibilityLabel: t(`shipping:accessibility.weight-input-${key}-label`, { count: weight[key] }),
    accessibilityHint: t(`shipping:accessibility.weight-input-${key}-hint`),
    onValueChange: (value: number) => onChange(key, value),
    onFocus: () => onFocus() || inputs[key].current?.blur(),
  })

  return (
    <View style={styles.row}>
      <WeightInputTextField
        {...propsOf('pounds')}
        suffix={t('unit:pound')}
        maxLength={3}
        onSubmitEditing={() => inputs.ounces.current?.focus()}
      />
      <WeightInputTextField {...propsOf('ounces')} suffix={t('unit:ounce')} />
    </View>
  )
}

type SizeProps = { dimensions: Dimensions; onChange: (key: keyof Dimensions, value: number) => void }

export function SizeFields({ dimensions, onChange }: SizeProps) {
  const { t } = useTranslation()
  const width = useRef<TextInputHandle>(null)
  const height = useRef<TextInputHandle>(null)

  const propsOf = (key: keyof Dimensions) => ({
    value: dimensions[key],
    label: t(`shipping:${key}`),
    suffix: t('unit:inch'),
    accessibilityLabel: t('shipping:accessibility.dimension-input-label', { count: dimensions[key] }),
    accessibilityHint: t(`shipping:accessibility.dimension-input-${key === 'width' ? key : 'height'}-hint`),
    onValueChange: (value: number) => onChange(key, value),
  })

  return (
    <View style={styles.row}>
      <SizeInputTextField {...propsOf('length')} onSubmitEditing={() => width.current?.focus()} />
      <SizeInputTextField {...propsOf('width')} ref={width} onSubmitEditing={() => height.current?.focus()} />
      <SizeInputTextField {...propsOf('height')} ref={height} returnKeyType="done" />
    </View>
  )
}

export function SizeHelpLine() {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  return (
    <TaggedText
      typography="p3"
      color="mediumGray"
      text={t('shipping:dont-know-item-size')}
      links={{ 'checkout-link': () => openPath(HelpCenterUrlPaths.TOPICS.SHIPPING_FOR_SELLERS) }}
    />
  )
}

type FieldProps = Omit<TextFieldProps, 'kind' | 'value'> & { value: number; onValueChange: (value: number) => void }

const toText = (value: number) => (value ? String(value) : '')

const WeightInputTextField = (props: FieldProps) => (
  <NumberField keyboardType="number-pad" maxLength={2} {...props} read={parseWeightText} />
)

const SizeInputTextField = (props: FieldProps) => (
  <NumberField keyboardType="decimal-pad" maxLength={5} {...props} read={validateSizeAttribute} />
)

function NumberField({ value, read, onValueChange, ...props }: FieldProps & { read: typeof validateSizeAttribute }) {
  // "12." is no number yet, so the typed text stays for as long as it means the value.
  const [typed, setTyped] = useState({ textToDisplay: toText(value), decimalValue: value })

  function onChangeText(text: string) {
    const next = read(text)
    setTyped(next)
    onValueChange(next.decimalValue)
  }

  return (
    <TextField
      {...shared}
      {...props}
      value={typed.decimalValue === value ? typed.textToDisplay : toText(value)}
      onChangeText={onChangeText}
    />
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacings.xSmall },
  field: { flex: 1 },
  input: { minWidth: 0 },
})

const shared = {
  kind: 'text',
  placeholder: '0',
  returnKeyType: 'next',
  // The weight may be a suggestion, to which a digit would be added.
  selectTextOnFocus: true,
  hideCharacterCount: true,
  hideClearButton: true,
  style: styles.field,
  textInputStyle: styles.input,
} as const
