import { colors } from '../tokens/colors'

const DEFAULT_FONT_SIZE = 16

const pageStyle = document.createElement('style')
// The semibold face is registered without a weight: the browser would thicken it a second time.
pageStyle.textContent = `
  body, body * { font-synthesis: none }
  body { -webkit-font-smoothing: antialiased }
  body, input, textarea { text-rendering: geometricPrecision }
  body { -webkit-user-select: none; user-select: none }
  input, textarea { -webkit-user-select: text; user-select: text; caret-color: ${colors.primary} }
  * { scrollbar-width: none }
  /* A sheet's panel reaches below its frame; merely hidden, that frame would scroll to a focused row. */
  [aria-modal] > [style*="overflow"] { overflow: clip !important }
  [data-scrolls] * { touch-action: manipulation !important }
  :focus { outline: none }
  [tabindex="0"]:focus-visible:not(input, textarea, [role="none"], [role="presentation"]) {
    outline: 2px solid ${colors.primaryLight}; outline-offset: -2px
  }
`
document.head.append(pageStyle)

// The web kit lets the space bar press only buttons.
const PRESSED_BY_SPACE = 'div:is([role="checkbox"], [role="radio"], [role="switch"], [role="menuitem"])'
document.addEventListener('keydown', (event) => {
  if (event.key !== ' ' || !(event.target instanceof HTMLElement) || !event.target.matches(PRESSED_BY_SPACE)) return
  event.preventDefault()
  if (!event.repeat) event.target.click()
})

const scale = Number.parseFloat(getComputedStyle(document.documentElement).fontSize) / DEFAULT_FONT_SIZE

/** The text size chosen in the browser's settings, unless it is the default. */
export const browserFontScale = scale === 1 ? undefined : scale

export const scrollsUnderFinger: object = { dataSet: { scrolls: '' } }
