/** Texts by key that outlive the process. */
export type TextStore = {
  get(key: string): Promise<string | null>
  set(key: string, value: string): Promise<void>
  remove(key: string): Promise<void>
}

export type ListableTextStore = TextStore & { keys(): Promise<readonly string[]> }

/** The store holds a value that it will never be able to give back, as after the loss of its encryption key. */
export class UnreadableValueError extends Error {
  override name = 'UnreadableValueError'
}
