/*
 * Renders the web kit's pressable with its props rearranged. Roles ending in 'button' are held
 * back and set on the DOM node through the ref, hit slop becomes an invisible child that reaches
 * past the edges, and accessibilityState is spread over aria attributes, which aria props given
 * directly override.
 */
import { type ComponentProps, type ComponentRef, useCallback } from 'react'
import { type PressableStateCallbackType, View, Pressable as WebPressable } from 'react-native'

type Props = ComponentProps<typeof WebPressable>

/** Adds what the web kit leaves out: hit slop, `accessibilityState`, and "pressed" for a selected button. */
export function Pressable({
  ref,
  role,
  accessibilityRole,
  accessibilityState,
  'aria-selected': isSelected = accessibilityState?.selected,
  hitSlop,
  children,
  ...props
}: Props) {
  // True for 'imagebutton' as well, which then gets the plain role 'button' on its node.
  const isButton = (role ?? accessibilityRole)?.endsWith('button') ?? false

  // Given as a prop, the role would make a <button>, and HTML forbids one inside another.
  const attach = useCallback(
    (node: ComponentRef<typeof WebPressable> | null) => {
      // On detaching, node is null and fails the instanceof test, yet the caller's ref is still
      // told.
      if (node instanceof HTMLElement && isButton) node.role = 'button'
      if (typeof ref === 'function') ref(node)
      else if (ref) ref.current = node
    },
    [ref, isButton],
  )

  const withSlop = (state: PressableStateCallbackType) => (
    <>
      <View style={slopStyle(hitSlop)} />
      {typeof children === 'function' ? children(state) : children}
    </>
  )

  return (
    <WebPressable
      ref={attach}
      role={isButton ? undefined : role}
      accessibilityRole={isButton ? undefined : accessibilityRole}
      aria-busy={accessibilityState?.busy}
      aria-checked={accessibilityState?.checked}
      aria-expanded={accessibilityState?.expanded}
      {...{ [isButton ? 'aria-pressed' : 'aria-selected']: isSelected }}
      {...props}
    >
      {hitSlop ? withSlop : children}
    </WebPressable>
  )
}

/**
 * Offsets are negated to point outward: a slop of 12 gives -12 on each side, while { top: 6 }
 * reaches out by 6 at the top and not at all elsewhere.
 */
function slopStyle(hitSlop: Props['hitSlop']) {
  const reach = (side: 'top' | 'bottom' | 'left' | 'right') =>
    -(typeof hitSlop === 'number' ? hitSlop : (hitSlop?.[side] ?? 0))
  return {
    position: 'absolute',
    top: reach('top'),
    bottom: reach('bottom'),
    left: reach('left'),
    right: reach('right'),
  } as const
}
