import { type ReactElement, useDeferredValue, useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useAppSelector } from '@/core/store/hooks'
import { ErrorScreenOverlay } from '@/design'
import { HomePreview, useHasPreviewHadItsTurn } from '@/screen/home/HomePreview'
import { Logger } from '@/util/logger'
import { Bindings } from './Bindings'
import { Providers } from './Providers'

const opensLink = location.pathname !== '/'

/** The navigators and screens are more than half of the code. The top of Home doesn't wait for them. */
export function Main() {
  const goesOn = useHasPreviewHadItsTurn() || opensLink
  // Drawing waits a turn behind the token, whose answer sends the request for the page.
  const hasToken = useDeferredValue(useAppSelector((state) => !!state.auth.token))
  const [screens, setScreens] = useState<ReactElement>()

  useEffect(() => {
    if (!goesOn) return
    import('./navigation/Navigator').then(
      ({ Navigator }) => setScreens(<Navigator />),
      (error) => {
        Logger.error('The screens did not load', undefined, error)
        setScreens(<NotLoaded />)
      },
    )
  }, [goesOn])

  if (!hasToken && !goesOn) return null
  return (
    <>
      <Providers>{screens ?? (!opensLink && <HomePreview />)}</Providers>
      {goesOn && <Bindings />}
    </>
  )
}

// The whole page anew: after a new release this one's script is gone for good.
function NotLoaded() {
  const { t } = useTranslation()
  return <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: () => location.reload() }} />
}
