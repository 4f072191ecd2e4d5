// Counts that don't move with the machine's load, and that would be the same on a phone.
import type { Locator } from 'playwright-core'
import { type App, type AppOptions, startApp } from '../../journeys/support/app.ts'

type Fiber = {
  tag: number
  flags: number
  child: Fiber | null
  sibling: Fiber | null
  return: Fiber | null
  alternate: Fiber | null
  stateNode: unknown
  memoizedProps: { store?: { dispatch(action: unknown): Promise<unknown> } } | null
}
type Module = { exports: Record<string, unknown> }
type Factory = (...args: unknown[]) => void

declare global {
  var probe: {
    /** While set: for each component that is drawn, the first element that it shows, or else the one around it. */
    drawn?: (Element | undefined)[]
    modules: { module: Module; bytes: number }[]
    root?: Fiber
  }
}

/** Runs before the app: React reports to its DevTools hook, and the bundle defines modules through `__d`. */
function installProbe() {
  globalThis.probe = { modules: [] }
  // Function, class, forwardRef and memo; the flag says that the component's own code ran.
  const COMPONENT_TAGS = [0, 1, 11, 15]
  const PERFORMED_WORK = 1

  function elementOf(fiber: Fiber | null, way: 'child' | 'return'): Element | undefined {
    while (fiber && !(fiber.stateNode instanceof Element)) fiber = fiber[way]
    return fiber?.stateNode as Element | undefined
  }
  function collect(fiber: Fiber) {
    if (COMPONENT_TAGS.includes(fiber.tag) && fiber.flags & PERFORMED_WORK)
      probe.drawn?.push(elementOf(fiber, 'child') ?? elementOf(fiber, 'return'))
    if (fiber.child === fiber.alternate?.child) return
    for (let child = fiber.child; child; child = child.sibling) collect(child)
  }
  const hook = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot(_: number, { current }: { current: Fiber }) {
      probe.root = current
      if (probe.drawn) collect(current)
    },
  }
  Object.assign(globalThis, { __REACT_DEVTOOLS_GLOBAL_HOOK__: hook })

  let define: Factory
  const defineWatched = (factory: Factory, ...rest: unknown[]) =>
    define(
      (...args: unknown[]) => {
        probe.modules.push({ module: args[4] as Module, bytes: String(factory).length })
        factory(...args)
      },
      ...rest,
    )
  Object.defineProperty(globalThis, '__d', { get: () => defineWatched, set: (metro) => (define = metro) })
}

/** `startApp` with the instruments of this file in the page. */
export async function startMeasuredApp(options?: AppOptions) {
  const app = await startApp(options)
  await app.page.addInitScript(installProbe)
  return app
}

/** Until nothing has been drawn for twenty frames and no request is under way. */
export async function settled({ page }: App) {
  await page.waitForLoadState('networkidle')
  await page.evaluate(async () => {
    for (let quietFrames = 0, root = probe.root; quietFrames < 20; root = probe.root) {
      await new Promise(requestAnimationFrame)
      quietFrames = root === probe.root ? quietFrames + 1 : 0
    }
  })
}

/** How many components `act` draws: in `all`, and `inside` a locator's elements, with a `sample` of their texts. */
export async function componentsDrawn(app: App, act: () => Promise<unknown>, area?: Locator) {
  await settled(app)
  await app.page.evaluate('void (probe.drawn = [])')
  await act()
  await settled(app)
  const inside = await area?.evaluateAll(
    (areas) => probe.drawn?.filter((element) => element && areas.some((area) => area.contains(element))).length,
  )
  const all = await app.page.evaluate<number>('probe.drawn.length')
  const sample = await app.page.evaluate<string>(
    '[...new Set(probe.drawn.map((element) => element?.textContent.slice(0, 20)))].slice(0, 4).join(" | ")',
  )
  await app.page.evaluate('delete probe.drawn')
  return { all, inside: inside ?? 0, sample }
}

/** How many screens' heights the mounted rows of a list span. */
export const screensMounted = (rows: Locator) =>
  rows.evaluateAll((elements) => {
    const heightByTop = new Map(elements.map((row) => row.getBoundingClientRect()).map((box) => [box.top, box.height]))
    return [...heightByTop.values()].reduce((sum, height) => sum + height, 0) / innerHeight
  })

/** Moves the list that holds `row` on by `points`, `times` times, every second frame: no clock decides how far. */
export const scrollInSteps = (row: Locator, points: number, times: number) =>
  row.first().evaluate(
    async (element, { points, times }) => {
      let list: Element | null = element
      while (list && list.scrollHeight < 2 * list.clientHeight + 100) list = list.parentElement
      if (!list) throw new Error('Nothing scrolls here')
      for (let step = 0; step < times; step++) {
        list.scrollTop += points
        await new Promise(requestAnimationFrame)
        await new Promise(requestAnimationFrame)
      }
    },
    { points, times },
  )

/** The modules that have run so far: their number, their minified size and the names that they export. */
export const modulesRun = ({ page }: App) =>
  page.evaluate(() => ({
    count: probe.modules.length,
    bytes: probe.modules.reduce((sum, { bytes }) => sum + bytes, 0),
    names: probe.modules.flatMap(({ module }) => (module.exports?.__esModule ? Object.keys(module.exports) : [])),
  }))

/** Dispatches an operation, named as it is exported ("home_view.trackThunk"), from a module that has run. */
export const dispatchInPage = ({ page }: App, name: string, argument?: unknown) =>
  page.evaluate(
    async ({ path: [exported = '', member], argument }) => {
      const found = probe.modules.find(({ module }) => Object.hasOwn(module.exports ?? {}, exported))
      if (!found) throw new Error(`No module that has run exports ${exported}`)
      const value = found.module.exports[exported] as Record<string, unknown>
      const create = (member ? value[member] : value) as (argument: unknown) => unknown
      let provider = probe.root
      while (provider && !provider.memoizedProps?.store) provider = provider.child ?? undefined
      await provider?.memoizedProps?.store?.dispatch(create(argument))
    },
    { path: name.split('.'), argument },
  )

/** The browser's own figures for the page. Durations are the main thread's CPU time, not the clock's. */
export async function openMetrics({ page }: App) {
  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  const read = async () => {
    const { metrics } = await session.send('Performance.getMetrics')
    const metric = (name: string) => metrics.find((entry) => entry.name === name)?.value ?? Number.NaN
    return {
      cpuSeconds: metric('TaskDuration'),
      heapBytes: metric('JSHeapUsedSize'),
      nodes: metric('Nodes'),
      listeners: metric('JSEventListeners'),
    }
  }
  return {
    read,
    async readCollected() {
      for (let round = 0; round < 3; round++) await session.send('HeapProfiler.collectGarbage')
      const figures = await read()
      const attachedNodes = await page.evaluate(() => {
        let count = 0
        for (const nodes = document.createNodeIterator(document); nodes.nextNode(); ) count++
        return count
      })
      return { ...figures, detachedNodes: figures.nodes - attachedNodes }
    },
  }
}
