import { type ComponentType, useEffect, useLayoutEffect, useMemo } from 'react'
import { StyleSheet, View } from 'react-native'
import { getHashtagContent } from '@/core/api/endpoints/hashtag'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { LoadingStateOverlay } from '@/design'
import { CommunityHashtagHeaderRight, CommunityHashtagHeaderTitle } from './CommunityHashtagHeader'
import { CommunityHashtagTabs } from './CommunityHashtagTabs'
import { CommunityHashtagContext } from './communityContext'
import { community_page_view } from './communityEvents'
import { FloatingCta } from './FloatingCta'
import { selectHashtag } from './hashtagSlice'
import { COMMUNITY_HASHTAG_TAB_COMMENTS, COMMUNITY_HASHTAG_TAB_ITEMS } from './routes'

export function CommunityHashtagScreen({ itemsTab }: { itemsTab: ComponentType }) {
  const { hashtag, initialRouteName = COMMUNITY_HASHTAG_TAB_COMMENTS } = useAppRouteParams('CommunityHashtag')
  const content = useCommunityPage(hashtag, initialRouteName === COMMUNITY_HASHTAG_TAB_ITEMS ? 'items' : 'comments')
  const context = useMemo(() => ({ hashtag }), [hashtag])

  return (
    <LoadableView loadable={content}>
      {({ tabs }) => (
        <CommunityHashtagContext key={hashtag} value={context}>
          <View style={styles.fill}>
            <CommunityHashtagTabs tabs={tabs} initialRouteName={initialRouteName} itemsTab={itemsTab} />
            <FloatingCta hashtag={hashtag} />
            {content.status === 'refreshing' && <LoadingStateOverlay />}
          </View>
        </CommunityHashtagContext>
      )}
    </LoadableView>
  )
}

function useCommunityPage(hashtag: string, tabName: 'items' | 'comments') {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const userId = useAppSelector(selectCurrentUserID)
  const content = useLoadable({
    select: (state) => selectHashtag(state, hashtag)?.content,
    load: () => getHashtagContent({ hashtag }),
    subject: `${userId} ${hashtag}`,
    freshFor: Number.POSITIVE_INFINITY,
    onError: doNothingOnError(),
  })
  const { data } = content

  useLayoutEffect(() => {
    navigation.setOptions({
      headerTitle: () => <CommunityHashtagHeaderTitle title={data?.title} subtitle={data?.subtitle} />,
      headerRight: () => data && <CommunityHashtagHeaderRight hashtag={hashtag} />,
    })
  }, [navigation, hashtag, data])

  useEffect(() => {
    dispatch(community_page_view.trackThunk({ community: hashtag, tabName }))
  }, [dispatch, hashtag, tabName])

  return content
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
