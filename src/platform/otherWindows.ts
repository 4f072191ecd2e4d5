/** Starts the app anew when another window changes what `read` finds in a stored text. A phone has no other window. */
export function restartOnChangeElsewhere(_key: string, _read: (text: string) => unknown) {}
