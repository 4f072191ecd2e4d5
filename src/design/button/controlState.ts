/**
 * Picks the one state a control is drawn in; disabled outranks pressed.
 */
export type ControlState = 'normal' | 'highlighted' | 'disabled'

export function controlState(disabled: boolean | null, pressed: boolean): ControlState {
  if (disabled) return 'disabled'
  return pressed ? 'highlighted' : 'normal'
}
