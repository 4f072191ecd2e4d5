import { registerRootComponent } from 'expo'
import { configureI18n } from '@/locales/configureI18n'
import { App } from './App'

export function showApp() {
  configureI18n()
  registerRootComponent(App)
}
