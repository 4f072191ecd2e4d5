import { Profiler, type ProfilerOnRenderCallback, type ReactNode, useRef } from 'react'

/** Of one burst of drawing, such as the opening of a screen or a scroll through a list. */
export type RenderReport = { commits: number; totalMillis: number; slowestMillis: number }

type Props = { enabled: boolean; children: ReactNode; onReportPrepared: (report: RenderReport) => void }

const BURST_MS = 1000

/** React measures only in bundles that aren't minified. */
export function RenderProfiler({ enabled, children, onReportPrepared }: Props) {
  const durations = useRef<number[]>([])

  function prepareReport() {
    const measured = durations.current.splice(0)
    onReportPrepared({
      commits: measured.length,
      totalMillis: Math.round(measured.reduce((sum, duration) => sum + duration, 0)),
      slowestMillis: Math.round(Math.max(...measured)),
    })
  }

  const onRender: ProfilerOnRenderCallback = (_id, _phase, duration) => {
    if (enabled && durations.current.push(duration) === 1) setTimeout(prepareReport, BURST_MS)
  }

  return (
    <Profiler id="app" onRender={onRender}>
      {children}
    </Profiler>
  )
}
