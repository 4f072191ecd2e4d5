import { Appearance, LayoutAnimation, LogBox, Platform } from 'react-native'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { storedUserIdOf } from '@/core/store/authOperations'
import { storeRegistry } from '@/core/store/storeRegistry'
import { colors } from '@/design'
import { configureI18n } from '@/locales/i18n'
import { isDevEnvironment } from '@/platform/buildSettings'
import { keyboardFocus } from '@/platform/keyboardFocus'
import { configureMouseDrag } from '@/platform/mouseDrag'
import { restartOnChangeElsewhere } from '@/platform/otherWindows'
import { configureSentry } from '@/platform/sentry'
import { onUncaughtError } from '@/platform/uncaughtErrors'
import { Logger } from '@/util/logger'
import { noop } from '@/util/values'
import { configureCopyOnWrite } from './configureCopyOnWrite'
import { configureAdjust, configureFirebaseMessaging, configureSprig } from './configureServices'

function configureLogFilter() {
  // Routes carry callbacks on purpose, and the navigation state is never stored.
  const ignored = 'Non-serializable values were found in the navigation state'
  LogBox.ignoreLogs([ignored])
  if (!__DEV__ || Platform.OS !== 'web') return
  // A browser has no log box.
  const { warn } = console
  console.warn = (...parts) => String(parts[0]).startsWith(ignored) || warn(...parts)
}

function configureLayoutAnimation() {
  if (Platform.OS !== 'android') return
  Object.assign(LayoutAnimation, { configureNext: noop, easeInEaseOut: noop, linear: noop, spring: noop })
}

// The app has light colours only. iOS learns that from app.json; Android's alerts and bars would follow the system.
function configureAppearance() {
  if (Platform.OS === 'android') Appearance.setColorScheme('light')
}

export function configure() {
  // First, so that it sees the failures of the later steps.
  configureSentry(() => !isDevEnvironment || storeRegistry.get().getState().debug.isErrorReportingEnabled)
  onUncaughtError((error) => Logger.error('Uncaught error', undefined, error))
  configureI18n()
  configureLogFilter()
  configureLayoutAnimation()
  configureAppearance()
  configureCopyOnWrite()
  configureMouseDrag()
  restartOnChangeElsewhere(StorageKeys.CURRENT_USER, storedUserIdOf)
  keyboardFocus.configure()

  for (const configureService of [configureAdjust, () => configureFirebaseMessaging(colors.primary), configureSprig]) {
    try {
      configureService()
    } catch (error) {
      Logger.error('An outside service did not start', undefined, error)
    }
  }
}
