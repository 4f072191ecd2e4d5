/*
 * Merges the debug screens into the app's shared Routes type, where only DebugStack accepts
 * params, to open on a nested screen.
 */
import type { NestedScreen } from '@/core/navigation/routes'

declare module '@/core/navigation/routes' {
  interface Routes {
    DebugStack: NestedScreen | undefined
    Debug: undefined
    ClearStorage: undefined
    DebugMicroservices: undefined
    DebugGlobalExceptions: undefined
    DebugExperiments: undefined
  }
}
