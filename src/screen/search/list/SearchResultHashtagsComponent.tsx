import { StyleSheet, View } from 'react-native'
import { useHashtagNavigation } from '@/core/search/hooks/useHashtagNavigation'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { useSearchContext } from '@/core/search/searchContext'
import { search_result_hashtag_tap } from '@/core/search/searchEvents'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { isLoading } from '@/core/store/loadable'
import { Divider, spacings } from '@/design'
import { DeviceType } from '@/platform/deviceType'
import type { api } from '@/schema/api'
import { HashtagTileComponent } from '../HashtagTileComponent'
import { Strip } from './Strip'

const FIRST_ROW_ON_PHONES = 4

export function SearchResultHashtagsComponent({ hashtags }: { hashtags: api.Hashtag[] }) {
  const dispatch = useAppDispatch()
  const { navigate } = useHashtagNavigation()
  const isFetching = useSearchValue(useSearchContext().id, ({ items }) => isLoading(items))
  const isTablet = useAppSelector((state) => state.system.deviceType === DeviceType.TABLET)
  const split = isTablet ? hashtags.length : FIRST_ROW_ON_PHONES
  const rows = [hashtags.slice(0, split), hashtags.slice(split)].filter((row) => row.length > 0)

  function open(hashtag: string) {
    dispatch(search_result_hashtag_tap.trackThunk({ hashtag }))
    navigate({ hashtag })
  }

  // Hidden during a search, it keeps its room: else the items would jump with every filter.
  return (
    <View aria-hidden={isFetching} style={[styles.rows, isFetching && styles.hidden]}>
      <Divider />
      {rows.map((row) => (
        <Strip key={row[0]?.name}>
          {row.map((hashtag) => (
            <HashtagTileComponent key={hashtag.name} hashtag={hashtag} onPress={open} />
          ))}
        </Strip>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  rows: { gap: spacings.tiny, paddingBottom: spacings.xxSmall },
  hidden: { opacity: 0, pointerEvents: 'none' },
})
