import type { Locator } from 'playwright-core'

/** The pressables in `area` that lack a spoken label, or that a finger hits over less than 44 points either way. */
export const hardToPress = (area: Locator) =>
  area.evaluate((root) => {
    const FINGER = 44
    const labelOf = (control: HTMLElement) =>
      control.ariaLabel ||
      control.getAttribute('placeholder') ||
      control.textContent.trim() ||
      control.querySelector('[aria-label]')?.ariaLabel ||
      control.querySelector('img')?.alt

    function reachOf(control: HTMLElement) {
      // A field's frame and a mark's surroundings take presses for them, without being a stop of their own.
      const target = control.closest('[tabindex="-1"]:not([role])') ?? control
      control.scrollIntoView({ block: 'center', inline: 'center' })
      const box = control.getBoundingClientRect()
      const [x, y] = [box.x + box.width / 2, box.y + box.height / 2]
      const run = (dx: number, dy: number) => {
        let steps = 0
        while (steps < FINGER && target.contains(document.elementFromPoint(x + dx * steps, y + dy * steps))) steps++
        return steps
      }
      return [run(1, 0) + run(-1, 0) - 1, run(0, 1) + run(0, -1) - 1]
    }

    return [...root.querySelectorAll<HTMLElement>('[tabindex="0"], input, textarea')].flatMap((control) => {
      const { display, pointerEvents } = getComputedStyle(control)
      const isInRunningText = display === 'inline'
      const isOutOfUse =
        pointerEvents === 'none' ||
        !control.checkVisibility() ||
        control.matches('[readonly], [inert] *, [aria-hidden="true"] *')
      if (isInRunningText || isOutOfUse) return []
      const [label, reach] = [labelOf(control), reachOf(control)]
      return label && Math.min(...reach) >= FINGER ? [] : `${label || 'no label'}: ${reach.join(' × ')}`
    })
  })
