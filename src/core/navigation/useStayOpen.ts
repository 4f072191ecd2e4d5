import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'

/** While the outcome of something is awaited, a link that would close the calling screen does nothing. */
export function useStayOpen(isAwaited: boolean) {
  const navigation = useNavigation()
  useEffect(() => {
    if (!isAwaited) return
    return navigation.addListener('beforeRemove', (event) => {
      if (event.data.action.type === 'NAVIGATE') event.preventDefault()
    })
  }, [navigation, isAwaited])
}
