// The loader of further scripts by itself: the package's main file would bring React along.
import 'expo/build/async-require/index'
import { storeRegistry } from '@/core/store/storeRegistry'
import { startUp } from './startUp'
import { store } from './store'

// The development server's refreshing has to be set up by the first script.
if (__DEV__) require('expo')

/** The first requests leave while the browser still reads the page's second script, which holds all that draws. */
export async function launch() {
  const scriptsRead = new Promise((resolve) => document.addEventListener('DOMContentLoaded', resolve))
  storeRegistry.set(store)
  await Promise.all([startUp(store), scriptsRead])
  const { showApp } = await import('./showApp')
  showApp()
}
