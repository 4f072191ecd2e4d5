/** Each value with its count, the most frequent first. */
export const byFrequency = <Value>(values: Value[]) =>
  [...Map.groupBy(values, (value) => value)]
    .map(([value, all]) => [value, all.length] as const)
    .sort((a, b) => b[1] - a[1])
