/** Gives a function that runs the calls made with one key one after the other, whatever their outcomes. */
export function createTurns() {
  const lastCalls = new Map<string, Promise<void>>()

  return function inTurn<T>(key: string, call: () => Promise<T>) {
    const result = (lastCalls.get(key) ?? Promise.resolve()).then(call)
    const forget = () => {
      if (lastCalls.get(key) === ended) lastCalls.delete(key)
    }
    const ended: Promise<void> = result.then(forget, forget)
    lastCalls.set(key, ended)
    return result
  }
}
