import { navigationContainerRef } from '@/core/navigation/navigationContainerRef'
import { openRoute, resetToRootScreen } from '@/core/navigation/openRoute'
import { isDevEnvironment } from '@/platform/buildSettings'

const currentRoute = () => (navigationContainerRef.isReady() ? navigationContainerRef.getCurrentRoute() : undefined)

// For the browser's console and the journeys.
if (isDevEnvironment) Object.assign(globalThis, { openRoute, resetToRootScreen, currentRoute })
