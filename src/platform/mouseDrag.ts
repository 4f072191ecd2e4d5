/** A finger needs no help. */
export function configureMouseDrag() {}
