import type { ReactNode } from 'react'
import { AuthContextProvider } from '@/core/account/AuthContextProvider'
import { ScreenDimensionsProviders } from '@/design'

export function Providers({ children }: { children: ReactNode }) {
  return (
    <ScreenDimensionsProviders>
      <AuthContextProvider>{children}</AuthContextProvider>
    </ScreenDimensionsProviders>
  )
}
