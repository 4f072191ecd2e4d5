/*
 * Ties `filterLoad` to the app's navigation and link handlers, and holds the address that the
 * filter compares with. A refused address of the marketplace becomes the new state; when it is
 * requested again, it equals the state and may load.
 */
import { useState } from 'react'
import { useUniversalLinking } from '@/core/links/useUniversalLinking'
import { useURLScheme } from '@/core/links/useURLScheme'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import { filterLoad, type LoadRequest } from './loadFilter'

export function useLoadFilter(firstAddress: string) {
  const navigation = useAppNavigation()
  const urlScheme = useURLScheme()
  const universalLinks = useUniversalLinking()
  const { isVendaroHost } = useVendaroURL()
  const { openURL } = useWeb()
  // The argument counts on the first render only; a later change of it leaves the address as it
  // is.
  const [address, setAddress] = useState(firstAddress)

  // Handed to the URL scheme handler, so that an app link can open the camera with a photo limit.
  const onUploadImage = (maxPhotoLimit: number) => navigation.navigate('Camera', { maxPhotoLimit })

  const onShouldStartLoadWithRequest = (request: LoadRequest) =>
    filterLoad(request, {
      address,
      isVendaroHost,
      universalLinks,
      onAppLink: (url) => urlScheme.handle({ url, onUploadImage }),
      onOutsideLink: openURL,
      onNewAddress: setAddress,
    })

  return { address, onShouldStartLoadWithRequest }
}
