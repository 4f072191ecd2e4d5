import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react'
import { toMS } from '@/util/toMS'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { type Amount, createAmountText } from './amountText'
import { useMoneyLocale } from './currencyHooks'

const FORMAT_TEXT_DEBOUNCE_TIME = toMS({ s: 1 })

export interface AmountFieldOptions {
  /** Absent leaves the text alone. */
  value?: Amount
  allowZero?: boolean
  allowDecimals?: boolean
  /** Reports what was typed when the field goes away before its pause is over. */
  settleOnUnmount?: boolean
  selection?: { start: number; end?: number }
  /** Absent while the user types: keep the button that saves or pays disabled until an amount or null arrives. */
  onChangeValue?: (value: Amount | undefined) => void
  /** May replace the amount that was read, to keep it in a range for example. */
  onParseValue?: (value: Amount) => Amount
}

export function useAmountField(options: AmountFieldOptions) {
  const { value, allowZero = false, allowDecimals = true } = options
  const money = useMoneyLocale()
  const rules = useMemo(() => createAmountText(money, allowZero, allowDecimals), [money, allowZero, allowDecimals])
  const latest = useAutoUpdatedRef({ ...options, rules })
  const [text, setText] = useState(() => rules.toText(value))
  const [selection, setSelection] = useState(options.selection)
  const waiting = useRef<{ typed: string; timer: ReturnType<typeof setTimeout> }>(undefined)
  const reported = useRef<{ amount: Amount; rules: typeof rules }>(undefined)

  function stopWaiting() {
    clearTimeout(waiting.current?.timer)
    waiting.current = undefined
  }

  function settle(typed: string) {
    const { rules, onParseValue, onChangeValue } = latest.current
    const settled = rules.settle(typed, onParseValue)
    stopWaiting()
    reported.current = { amount: settled.amount, rules }
    setText(settled.text)
    setSelection({ start: settled.text.length, end: settled.text.length })
    onChangeValue?.(settled.amount)
  }

  function onChangeText(changed: string) {
    const typed = rules.enter(changed, waiting.current?.typed ?? text)
    stopWaiting()
    waiting.current = { typed, timer: setTimeout(() => settle(typed), FORMAT_TEXT_DEBOUNCE_TIME) }
    setText(typed)
    options.onChangeValue?.(undefined)
  }

  const show = useEffectEvent((given: Amount, currentRules: typeof rules) => {
    const isEcho = given === reported.current?.amount && currentRules === reported.current.rules
    // While the user types, only another real amount (from a slider, say) takes over.
    if (isEcho || (waiting.current && !currentRules.isAmount(given))) return
    stopWaiting()
    reported.current = undefined
    setText(currentRules.toText(given))
  })

  const leave = useEffectEvent(() => {
    if (waiting.current && options.settleOnUnmount) settle(waiting.current.typed)
    stopWaiting()
  })

  useEffect(() => {
    if (value !== undefined) show(value, rules)
  }, [value, rules])
  useEffect(() => setSelection(options.selection), [options.selection])
  useEffect(() => () => leave(), [])

  return { text, emptyText: rules.emptyText, selection, onChangeText }
}
