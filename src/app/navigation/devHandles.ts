import { navigationContainerRef } from '@/core/navigation/navigationContainerRef'
import { isRouteOpen, openRoute, resetToRootScreen } from '@/core/navigation/openRoute'
import { isDevEnvironment } from '@/platform/buildSettings'

const currentRoute = () => (navigationContainerRef.isReady() ? navigationContainerRef.getCurrentRoute() : undefined)

// For the browser's console and the journeys.
if (isDevEnvironment) Object.assign(globalThis, { isRouteOpen, openRoute, resetToRootScreen, currentRoute })
