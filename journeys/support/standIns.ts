import type { CallName, Setting } from '../../src/platform/stand-in/control.ts'
import type { App } from './app.ts'

/** The outside services of a running app, as docs/outside-services.md describes them. */
export const standInsOf = ({ page }: App) => ({
  /** What the calls whose name begins so were given since the app started, oldest first. */
  given: (prefix: string) =>
    page.evaluate((prefix) => globalThis.standIns?.records(prefix).map(({ given }) => given) ?? [], prefix),

  set: (call: CallName, setting: Setting) =>
    page.waitForFunction(
      ({ call, setting }) => {
        globalThis.standIns?.set(call, setting)
        return globalThis.standIns !== undefined
      },
      { call, setting },
    ),

  /** Holds from the next start on, for the calls that the app makes while it starts. */
  setAtLaunch: (call: CallName, setting: Setting) =>
    page.addInitScript(
      (settings) => {
        globalThis.STAND_IN_SETTINGS = { ...globalThis.STAND_IN_SETTINGS, ...settings }
      },
      { [call]: setting },
    ),

  /** Waits until the app listens, then lets the event come in once. */
  emit: (event: CallName, payload?: unknown) =>
    page.waitForFunction(({ event, payload }) => globalThis.standIns?.emit(event, payload), { event, payload }),
})

/** A push notification that is pressed while the app runs. */
export const pressPush = (app: App, path: string) =>
  standInsOf(app).emit('messaging.opened', { data: { url: `vendaro://app${path}` } })
