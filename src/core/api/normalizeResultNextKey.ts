/** The key of the next page, or nothing at the end of the list, which the backend marks with "", "0" or 0. */
export const normalizeResultNextKey = <Key extends string | number>(key: Key | null | undefined): Key | undefined =>
  key && key !== '0' ? key : undefined
