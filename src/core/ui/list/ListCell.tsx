/** On a phone the list's own cell does. */
export const ListCell = undefined
