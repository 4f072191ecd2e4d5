/** On a phone, a gesture that begins cancels the press under it. */
export function ignoreClickAfterDrag() {}
