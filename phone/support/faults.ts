import { format } from 'node:util'
import { jest } from '@jest/globals'
import { screen } from '@testing-library/react-native'
import { Platform, StyleSheet } from 'react-native'
import type { TestInstance } from 'test-renderer'

const NATIVE_STYLES = require('react-native/Libraries/Components/View/ReactNativeStyleAttributes').default
const NATIVE_VALUES: Record<string, unknown[]> = {
  position: ['absolute', 'relative', 'static'],
  display: ['flex', 'none', 'contents'],
  overflow: ['visible', 'hidden', 'scroll'],
}
const BROWSER_PROPS = ['className', 'dataSet', 'onMouseDown', 'onWheel', 'onContextMenu']
const BROWSER_LENGTH = /^(calc\(|-?[\d.]+(px|r?em|d?v[hw])$)/
const IGNORED = [
  // Routes carry callbacks on purpose.
  /^Non-serializable values/,
  // The sheet library passes them on every platform.
  /^\[Reanimated\] Dependencies should only be used on the web/,
  // No native view stands behind a scroll view or a pager here.
  /^Couldn't find the scrollable node handle id|^dispatchCommand was called with a ref/,
  // Starting over takes away what an event still waits for; it says so seconds later, in another test.
  /^track event \w+ produce is rejected.*waitForState timeout/s,
]

const logged: string[] = []
for (const level of ['warn', 'error'] as const) {
  jest.spyOn(console, level).mockImplementation((...parts) => void logged.push(format(...parts)))
}

function browserOnly(type: string, props: Record<string, unknown>) {
  const isUnknown = ([name, value]: [string, unknown]) =>
    value !== undefined &&
    // The navigation library gives its cards this one on every platform.
    name !== 'visibility' &&
    (!(name in NATIVE_STYLES) || NATIVE_VALUES[name]?.includes(value) === false || BROWSER_LENGTH.test(String(value)))
  // Native views of libraries take styles of their own.
  const style =
    ['View', 'Text', 'TextInput', 'RCTScrollView'].includes(type) && StyleSheet.flatten(props.style as object)
  return [
    ...(/^[a-z]/.test(type) ? [`<${type}>`] : []),
    ...BROWSER_PROPS.filter((name) => props[name] !== undefined).map((name) => `<${type} ${name}>`),
    ...Object.entries(style || {})
      .filter(isUnknown)
      .map(([name, value]) => `<${type} style={{ ${name}: ${value} }}>`),
  ]
}

const ACTING_ROLES = ['button', 'checkbox', 'imagebutton', 'link', 'menuitem', 'radio', 'switch', 'tab']

const enclosing = (element: TestInstance, test: (props: TestInstance['props']) => boolean): boolean =>
  element.parent !== null && (test(element.parent.props) || enclosing(element.parent, test))

/** A screen reader clicks the element that has the role, and on iOS it finds nothing inside another element. */
function deadToScreenReaders(element: TestInstance) {
  const { type, props } = element
  const { 'aria-label': label = props.accessibilityLabel, role = props.accessibilityRole } = props
  const isHidden = props['aria-hidden'] || enclosing(element, (outer) => outer['aria-hidden'])
  if (type === 'Text' || !props.accessible || isHidden) return []

  const acts = Boolean(props.onClick ?? props.onAccessibilityAction)
  const shouldAct = ACTING_ROLES.includes(role)
  const isInside = enclosing(element, ({ accessible, accessibilityActions }) => accessible && !accessibilityActions)
  return [
    ...(shouldAct && !acts ? [`a ${role} that does nothing: ${label}`] : []),
    ...(!shouldAct && props.accessibilityState?.disabled ? [`a text that is read as disabled: ${label}`] : []),
    // Android makes a stop of its own of whatever is accessible.
    ...(isInside && (acts || Platform.OS === 'android') ? [`a ${role} inside another element: ${label}`] : []),
  ]
}

/**
 * Warnings and errors since the last call (boundaries swallow exceptions), and what is drawn that works only in a
 * browser or only for those who see.
 */
export function takeFaults() {
  const drawn = screen.container
    .queryAll(() => true)
    .flatMap((element) => [...browserOnly(element.type, element.props), ...deadToScreenReaders(element)])
  const lines = logged.splice(0).filter((line) => !IGNORED.some((pattern) => pattern.test(line)))
  return [...new Set([...lines.map((line) => line.slice(0, 500)), ...drawn])]
}
