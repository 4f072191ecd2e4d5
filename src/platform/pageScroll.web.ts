export function lockPageScroll() {
  const prevent = (event: TouchEvent) => event.cancelable && event.preventDefault()
  document.addEventListener('touchmove', prevent, { passive: false })
  return () => document.removeEventListener('touchmove', prevent)
}
