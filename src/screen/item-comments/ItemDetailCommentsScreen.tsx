import { FlashList, type FlashListRef } from '@shopify/flash-list'
import { useLayoutEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Comment } from '@/core/comment/Comment'
import { EmptyComments } from '@/core/comment/EmptyComments'
import { ItemDetailCommentsInput } from '@/core/comment/ItemDetailCommentsInput'
import { useItemData } from '@/core/item/useItemData'
import { HEADER_HEIGHT } from '@/core/navigation/createStackNavigator'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppSelector } from '@/core/store/hooks'
import { faceOf } from '@/core/store/pagedList'
import { Boundary } from '@/core/ui/Boundary'
import { NextPageFooter } from '@/core/ui/list/NextPageFooter'
import { useScreenErrorHandling } from '@/core/ui/useScreenErrorHandling'
import { Divider, LoadingStateOverlay, PlatformKeyboardAvoidingView, spacings, useGrids } from '@/design'
import type { api } from '@/schema/api'
import { itemIdAsKey } from '@/util/lists'
import { CommentsHeaderTitle } from './CommentsHeaderTitle'
import { useCommentActions } from './useCommentActions'
import { useCommentList } from './useCommentList'

const TALL_HEADER_HEIGHT = HEADER_HEIGHT + spacings.xSmall

export function ItemDetailCommentsScreen() {
  const { itemId } = useAppRouteParams('ItemDetailComments')
  const { t } = useTranslation()
  const { margin } = useGrids()
  const insets = useSafeAreaInsets()
  const listRef = useRef<FlashListRef<api.Comment>>(null)
  useItemData(itemId)
  useItemInHeader(itemId)

  const sellerId = useAppSelector((state) => state.entity.items[itemId]?.sellerId)
  const viewerId = useAppSelector(selectCurrentUserID)
  const actions = useCommentActions(itemId)
  const { list, reload, loadNextPage } = useCommentList(itemId)
  const face = faceOf(list)
  const { errorScreenOverlay } = useScreenErrorHandling({
    errorMessage: list.status === 'failed' ? t('public-comments:load-failed') : undefined,
    isLoading: false,
    isEmpty: face !== 'rows',
    onRefresh: reload,
  })

  async function post(text: string) {
    const isPosted = await actions.post(text)
    if (isPosted) listRef.current?.scrollToOffset({ offset: 0, animated: false })
    return isPosted
  }

  return (
    <PlatformKeyboardAvoidingView
      keyboardVerticalOffset={insets.top + TALL_HEADER_HEIGHT}
      style={[styles.fill, { marginBottom: insets.bottom }]}
    >
      <Divider />
      <View style={styles.fill}>
        <FlashList
          ref={listRef}
          data={list.rows}
          keyExtractor={itemIdAsKey}
          renderItem={({ item }) => (
            <Boundary resetKey={item.id}>
              <Comment comment={item} sellerId={sellerId} onDelete={actions.remove} onReport={actions.report} />
            </Boundary>
          )}
          ListEmptyComponent={
            face === 'empty' ? <EmptyComments isSeller={!!viewerId && viewerId === sellerId} /> : null
          }
          ListFooterComponent={
            list.nextKey ? <NextPageFooter hasFailed={list.nextPageStatus === 'failed'} onRetry={loadNextPage} /> : null
          }
          // Else the list would hold on to its first row, and a new comment would arrive out of sight above it.
          maintainVisibleContentPosition={{ disabled: true }}
          keyboardDismissMode="on-drag"
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{ paddingHorizontal: margin, paddingVertical: spacings.tiny }}
          onEndReachedThreshold={0.7}
          onEndReached={() => list.nextPageStatus !== 'failed' && loadNextPage()}
        />
        {face === 'loading' && <LoadingStateOverlay />}
        {errorScreenOverlay}
      </View>
      <Divider />
      <View style={{ paddingHorizontal: margin }}>
        <ItemDetailCommentsInput ownerId={sellerId} onSend={post} />
      </View>
    </PlatformKeyboardAvoidingView>
  )
}

function useItemInHeader(itemId: string) {
  const navigation = useAppNavigation()
  const { top } = useSafeAreaInsets()
  useLayoutEffect(() => {
    navigation.setOptions({
      headerTitle: () => <CommentsHeaderTitle itemId={itemId} />,
      headerTitleAlign: 'left',
      headerStyle: { height: top + TALL_HEADER_HEIGHT },
    })
  }, [navigation, itemId, top])
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
})
