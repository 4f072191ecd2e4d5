import { useTranslation } from 'react-i18next'
import { TextField, type TextFieldProps } from '@/design'
import type { Amount } from './amountText'
import { useAmountField } from './useAmountField'

type Props = Omit<TextFieldProps, 'kind' | 'value'> & {
  value: Amount
  allowDecimals?: boolean
  onChangeValue: (value: Amount) => void
}

/** An amount among a form's other fields. Every key counts at once, so that no older amount is ever sent. */
export function AmountTextField({ value, allowDecimals = true, onChangeValue, ...props }: Props) {
  const { t } = useTranslation()
  const { inputProps } = useAmountField({
    value,
    allowDecimals,
    reportsEveryKey: true,
    onChangeValue: (amount) => onChangeValue(amount ?? null),
  })
  return (
    <TextField
      kind="text"
      prefix={t('common:currency-symbol')}
      keyboardType={allowDecimals ? 'decimal-pad' : 'number-pad'}
      {...inputProps}
      {...props}
    />
  )
}
