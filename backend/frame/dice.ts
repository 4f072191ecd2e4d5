/** Chance for sample data: the same seed gives the same throws on every machine. */
export function createDice(seed: number) {
  let state = seed

  function fraction() {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    return state / 2 ** 32
  }

  return {
    fraction,
    chance: (probability: number) => fraction() < probability,
    between: (low: number, high: number) => low + Math.floor(fraction() * (high - low + 1)),
    pick: <Entry>(list: readonly Entry[]) => cycle(list, Math.floor(fraction() * list.length)),
    shuffle: <Entry>(list: readonly Entry[]) =>
      list
        .map((entry) => ({ entry, place: fraction() }))
        .sort((a, b) => a.place - b.place)
        .map(({ entry }) => entry),
  }
}

export type Dice = ReturnType<typeof createDice>

/** The entry at an index that may run past the list's end. */
export function cycle<Entry>(list: readonly Entry[], index: number) {
  const entry = list[index % list.length]
  if (entry === undefined) throw new Error('Nothing to choose from')
  return entry
}
