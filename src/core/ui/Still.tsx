import { createNavigationContainerRef, NavigationContainerRefContext } from '@react-navigation/native'
import { type ReactNode, useState } from 'react'
import { Provider } from 'react-redux'
import { useAppStore } from '@/core/store/hooks'
import { noop } from '@/util/values'

const neverFocused = { ...createNavigationContainerRef(), isFocused: () => false }

/**
 * Draws parts of a screen as a picture of themselves, without a navigator: they see the state of the first moment,
 * take no presses, and what they dispatch (requests, view events) goes nowhere. For the browser only.
 */
export function Still({ children }: { children: ReactNode }) {
  const store = useAppStore()
  const [stillStore] = useState(() => {
    const state = store.getState()
    return { ...store, getState: () => state, subscribe: () => noop, dispatch: <Action,>(action: Action) => action }
  })
  return (
    <Provider store={stillStore}>
      <NavigationContainerRefContext value={neverFocused}>
        <div inert aria-hidden>
          {children}
        </div>
      </NavigationContainerRefContext>
    </Provider>
  )
}
