import { Fragment } from 'react'
import { StoreProvider } from '@/core/store/StoreProvider'
import { devTools } from '@/screen/debug/devTools'
import { Main } from './Main'
import { store } from './store'

const Profiler = devTools?.AppPerformanceProfiler ?? Fragment

// No StrictMode: its double mounting would count two launches and drop the action that waits for a sign-in.
export function App() {
  return (
    <StoreProvider store={store}>
      <Profiler>
        <Main />
      </Profiler>
    </StoreProvider>
  )
}
