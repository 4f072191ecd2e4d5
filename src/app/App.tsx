import { StoreProvider } from '@/core/store/StoreProvider'
import { Main } from './Main'
import { store } from './store'

// No StrictMode: its double mounting would count two launches and drop the action that waits for a sign-in.
export function App() {
  return (
    <StoreProvider store={store}>
      <Main />
    </StoreProvider>
  )
}
