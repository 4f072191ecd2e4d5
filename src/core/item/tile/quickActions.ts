export const QUICK_ACTIONS = ['like', 'share', 'view'] as const

export type QuickAction = (typeof QUICK_ACTIONS)[number]

/** Where the buttons that can be selected stand in the window. */
export type ActionLayouts = Map<QuickAction, { pageX: number; pageY: number; width: number; height: number }>

export function findSelectedAction(layouts: ActionLayouts, x: number, y: number) {
  for (const [action, { pageX, pageY, width, height }] of layouts) {
    if (x >= pageX && x <= pageX + width && y >= pageY && y <= pageY + height) return action
  }
  return undefined
}
