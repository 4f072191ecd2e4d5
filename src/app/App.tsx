import { StoreProvider } from '@/core/store/StoreProvider'
import { configureI18n } from '@/locales/i18n'
import { Navigator } from './navigation/Navigator'
import { store } from './store'

configureI18n()

export function App() {
  return (
    <StoreProvider store={store}>
      <Navigator />
    </StoreProvider>
  )
}
