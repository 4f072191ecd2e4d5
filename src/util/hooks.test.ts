/*
 * Runs hooks inside real React components, without a browser page. `renderHook` mounts a component
 * that draws nothing and notes what the hook returned. `result()` gives the value of the latest
 * render, while functions taken from an earlier result stay those of that render.
 */
import { act, createElement } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, test, vi } from 'vitest'
import { useBusyAction } from './useBusyAction'
import { useChangeTrackingEffect } from './useChangeTrackingEffect'

// React warns about `act` in an environment that does not set this flag.
vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true)
vi.stubGlobal('window', { HTMLIFrameElement: class {}, document: {} })

/** A component that draws nothing needs next to nothing of a page. */
function renderHook<Props extends object, Result>(useHook: (props: Props) => Result, firstProps: NoInfer<Props>) {
  // Node type 1 is that of an element, which React accepts as a container for its root.
  const root = createRoot({ nodeType: 1, ownerDocument: null, tagName: 'div', addEventListener() {} })
  let result: Result
  function Host(props: Props) {
    result = useHook(props)
    return null
  }
  const render = (props: Props) => act(() => root.render(createElement(Host, props)))
  render(firstProps)
  return { render, result: () => result }
}

test('a second press in the same tick sends nothing, and busy ends after a failure', async () => {
  const { result } = renderHook(useBusyAction, {})
  const answer = Promise.withResolvers<void>()
  const send = vi.fn(() => answer.promise)
  // This `run` comes from the first render and serves all three calls, so the hook can't rely on a
  // rerender to notice the second press.
  const { run } = result()

  let outcome: Promise<unknown> | undefined
  await act(async () => {
    // Stays pending until `answer` settles, so the next call meets a busy hook. The catch turns
    // the failure into a value that can be compared later.
    outcome = run(send).catch((error) => error)
    await run(send)
  })
  expect([send.mock.calls.length, result().isBusy]).toEqual([1, true])

  await act(async () => answer.reject('refused'))
  expect([await outcome, result().isBusy]).toEqual(['refused', false])
  // The failure must have freed the hook, or this call would not reach its function.
  expect(await act(() => run(() => 'sent again'))).toBe('sent again')
})

test('an effect learns exactly what changed, at first everything that is set', () => {
  const effect = vi.fn()
  const { render } = renderHook(
    (values: { id: string; status?: number }) =>
      useChangeTrackingEffect(effect, { id: values.id, status: values.status }),
    { id: 'a' },
  )
  // Nothing has changed, so the effect must stay silent: four renders, three calls.
  render({ id: 'a' })
  render({ id: 'a', status: 1 })
  render({ id: 'b', status: 1 })
  // Strict equality tells a missing key from an undefined one, so the first call must leave out
  // `status` altogether.
  expect(effect.mock.calls.flat()).toStrictEqual([
    { id: [undefined, 'a'] },
    { status: [undefined, 1] },
    { id: ['a', 'b'] },
  ])
})
