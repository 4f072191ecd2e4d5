/** A phone's focus is its screen reader's, which passes over what is hidden and stays inside a modal view. */
export const keyboardFocus = {
  configure() {},
  /** Moves the focus into the view and keeps it there. The answer lets go, and hands the focus back. */
  hold: (_view: unknown) => () => {},
}
