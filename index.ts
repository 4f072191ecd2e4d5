/*
 * Configures the app before registering its root component with Expo.
 */
import { registerRootComponent } from 'expo'
import { App } from '@/app/App'
import { configure } from '@/app/configure'

configure()
registerRootComponent(App)
