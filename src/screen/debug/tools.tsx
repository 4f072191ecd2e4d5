/*
 * Connects the debug tools to the rest of the app: the screen entry for the debug stack, the event
 * logger window and a render profiler around the app's content. The last two follow their switches
 * in the debug state, and the profiler hands its reports to printReport, which writes them to the
 * console.
 */
import type { ReactNode } from 'react'
import { navigationContainerRef } from '@/core/navigation/navigationContainerRef'
import type { ScreenEntry } from '@/core/navigation/screens'
import { useAppSelector } from '@/core/store/hooks'
import { RenderProfiler, type RenderReport } from '@/platform/RenderProfiler'
import { DebugStackNavigator } from './DebugStackNavigator'
import { EventLoggerWindow } from './event-logger/EventLoggerWindow'

export const screens: ScreenEntry[] = [{ name: 'DebugStack', place: 'modal', getComponent: () => DebugStackNavigator }]

/**
 * While the setting is off, the window is not mounted at all.
 */
export function EventLoggerView() {
  return useAppSelector((state) => state.debug.eventLoggerEnabled) ? <EventLoggerWindow /> : null
}

/**
 * The wrapper stays in place whether enabled or not, so flipping the switch does not by itself
 * remount the children.
 */
export function AppPerformanceProfiler({ children }: { children: ReactNode }) {
  const enabled = useAppSelector((state) => state.debug.isPerformanceToolingEnabled)
  return (
    <RenderProfiler enabled={enabled} onReportPrepared={printReport}>
      {children}
    </RenderProfiler>
  )
}

const NOTE = '\n      How to read these reports stands under "The developer menu" in\n      README.md\n      '
/**
 * Module state, so the reading note is printed ahead of the first report only and comes back after
 * the JS is reloaded.
 */
let hasPrinted = false

function printReport(report: RenderReport) {
  // A report can arrive before navigation is ready. The screen is then undefined, and
  // JSON.stringify leaves that key out.
  const screen = navigationContainerRef.isReady() ? navigationContainerRef.getCurrentRoute()?.name : undefined
  const text = JSON.stringify({ screen, ...report }, null, 2)
  console.log(`${hasPrinted ? '' : NOTE}Performance Report:\n     ${text}\n    ${'-'.repeat(27)}\n    `)
  hasPrinted = true
}
