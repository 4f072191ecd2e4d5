type Goal = { atMost: number } | { atLeast: number }

/** Prints one measured figure beside its goal; a miss fails the run. */
export function report(what: string, value: number, goal: Goal, detail = '') {
  const [isMet, wanted] =
    'atMost' in goal ? [value <= goal.atMost, `≤ ${goal.atMost}`] : [value >= goal.atLeast, `≥ ${goal.atLeast}`]
  const figure = Number.isInteger(value) ? String(value) : value.toFixed(2)
  console.log(`${isMet ? 'ok  ' : 'MISS'} ${what.padEnd(66)} ${figure.padStart(7)}  ${wanted.padEnd(7)} ${detail}`)
  if (!isMet) process.exitCode = 1
}

export const median = (values: number[]) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN
