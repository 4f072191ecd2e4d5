import { type EffectCallback, useEffect, useRef } from 'react'

export type Changes<Values> = { [Key in keyof Values]?: [previous: Values[Key] | undefined, current: Values[Key]] }

/** Tells the effect which watched values changed. The first call reports every set value as changed from absent. */
export function useChangeTrackingEffect<Values extends Record<string, unknown>>(
  effect: (changes: Changes<Values>) => ReturnType<EffectCallback>,
  values: Values,
) {
  const lastValues = useRef<Values>(undefined)

  useEffect(() => {
    const changes: Changes<Values> = {}
    for (const key in values) {
      const previous = lastValues.current?.[key]
      if (!Object.is(previous, values[key])) changes[key] = [previous, values[key]]
    }
    lastValues.current = values
    return effect(changes)
    // biome-ignore lint/correctness/useExhaustiveDependencies: the watched values are the dependencies
  }, Object.values(values))
}
