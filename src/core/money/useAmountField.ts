import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { useLocalization } from '@/core/format/useLocalization'
import { toMS } from '@/util/toMS'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { type Amount, createAmountText } from './amountText'

const FORMAT_TEXT_DEBOUNCE_TIME = toMS({ s: 1 })

export interface AmountFieldOptions {
  /** Absent leaves the text alone. */
  value?: Amount
  allowZero?: boolean
  allowDecimals?: boolean
  /** Reports what was typed when the field goes away before its pause is over. */
  settleOnUnmount?: boolean
  /** Reports each key at once, not after a pause. */
  reportsEveryKey?: boolean
  /** Absent while the user types: keep the button that saves or pays disabled until an amount or null arrives. */
  onChangeValue?: (value: Amount | undefined) => void
  /** May replace the amount that was read, to keep it in a range for example. */
  onParseValue?: (value: Amount) => Amount
}

/** While it has the focus, a money field shows what was typed. Only without it is the amount printed. */
export function useAmountField(options: AmountFieldOptions) {
  const { value, allowZero = false, allowDecimals = true } = options
  const { locale, currencyCode } = useLocalization()
  const rules = useMemo(
    () => createAmountText({ locale, currencyCode }, allowZero, allowDecimals),
    [locale, currencyCode, allowZero, allowDecimals],
  )
  const latest = useAutoUpdatedRef({ ...options, rules })
  const [amount, setAmount] = useState(value ?? null)
  /** Absent without the focus. */
  const [typed, setTyped] = useState<string>()
  const waiting = useRef<{ text: string; timer: ReturnType<typeof setTimeout> }>(undefined)

  function stopWaiting() {
    clearTimeout(waiting.current?.timer)
    waiting.current = undefined
  }

  function report(text: string) {
    const { rules, onParseValue, onChangeValue } = latest.current
    const read = rules.read(text)
    const reported = onParseValue ? onParseValue(read) : read
    stopWaiting()
    setAmount(reported)
    onChangeValue?.(reported)
  }

  function onChangeText(text: string) {
    setTyped(text)
    stopWaiting()
    if (options.reportsEveryKey) return report(text)
    waiting.current = { text, timer: setTimeout(() => report(text), FORMAT_TEXT_DEBOUNCE_TIME) }
    options.onChangeValue?.(undefined)
  }

  const onFocus = () => setTyped(rules.printPlain(amount))

  function onBlur() {
    if (waiting.current) report(waiting.current.text)
    setTyped(undefined)
  }

  const follow = useEffectEvent((given: Amount) => {
    // Somebody types: only another real amount, from a slider or a preset, takes the place of the text.
    if (waiting.current && !given) return
    if (typed !== undefined && given && (waiting.current || given !== amount)) setTyped(rules.printPlain(given))
    stopWaiting()
    setAmount(given)
  })

  const leave = useEffectEvent(() => {
    if (waiting.current && options.settleOnUnmount) report(waiting.current.text)
    stopWaiting()
  })

  // Before the next key: after it, the amount that was just reported would look like another one.
  useLayoutEffect(() => {
    if (value !== undefined) follow(value)
  }, [value])
  useEffect(() => () => leave(), [])

  return {
    emptyText: rules.emptyText,
    inputProps: {
      value: typed ?? rules.print(amount),
      selectTextOnFocus: true,
      onChangeText,
      onFocus,
      onBlur,
    },
  }
}
