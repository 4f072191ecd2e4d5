/*
 * Wraps a screen's content and covers it with search suggestions while the search bar is active.
 * It also loads what the suggestions may need: recent searches on mount, and recently viewed items
 * when the screen gains focus. The content stays in the tree underneath, hidden from screen
 * readers, instead of being replaced.
 */
import { useFocusEffect } from '@react-navigation/native'
import { type ReactNode, useCallback, useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { fetchRecentlyViewedItems } from '@/core/api/endpoints/history'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { Concealed } from '@/core/navigation/Concealed'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { api } from '@/schema/api'
import { fetchRecentSearches } from '../operations/recentSearchOperations'
import { SearchSuggestions } from './SearchSuggestions'

const { ON_SALE, TRADING, SOLD_OUT } = api.Item.Status

type Props = { keyword: string; isActive: boolean; children: ReactNode }

/** Lays the suggestions over a screen's content while its search bar is active. Needs a `SearchSuggestContext`. */
export function SearchSuggestContainer({ keyword, isActive, children }: Props) {
  const dispatch = useAppDispatch()
  const userId = useAppSelector(selectCurrentUserID)

  useFocusEffect(
    useCallback(() => {
      // Signed out there is no request. A change of user while the screen has focus runs this
      // again, because the id is a dependency.
      if (userId === undefined) return
      const request = new api.RecentlyViewedRequest({ status: [ON_SALE, TRADING, SOLD_OUT], limit: 20 })
      dispatch(fetchRecentlyViewedItems({ request }), doNothingOnError())
    }, [dispatch, userId]),
  )
  // `void` drops the promise, as an effect may return only a cleanup function or nothing.
  useEffect(() => void dispatch(fetchRecentSearches()), [dispatch])

  return (
    <View style={styles.fill}>
      <View aria-hidden={isActive} style={styles.fill}>
        <Concealed isConcealed={isActive}>{children}</Concealed>
      </View>
      {isActive && <SearchSuggestions keyword={keyword} />}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
