import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { Comment } from '@/core/comment/Comment'
import { EmptyComments } from '@/core/comment/EmptyComments'
import { ItemDetailCommentsInput } from '@/core/comment/ItemDetailCommentsInput'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { item_comment_show_all_tap } from '@/core/item/itemEvents'
import { makeIsViewerSeller, makeSelectItem, useItemSelector } from '@/core/item/itemSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { Divider, SectionTitle, spacings, TextButton } from '@/design'
import { api } from '@/schema/api'
import { useCommentActions } from '@/screen/item-comments/useCommentActions'
import { scrollToItem } from '../itemDetailSlice'
import { ItemDetailItemDetailsBodyWrapper } from './ItemDetailItemDetailsBodyWrapper'

const sectionItem = { kind: api.ItemDetailComponent.Kind.Kind_COMMENTS, viewOffset: 0 }

export function ItemDetailComments({
  content: { comments, commentCount },
}: {
  content: api.ItemDetailCommentsContent
}) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { itemId } = useItemDetailContext().itemDetailState.args
  const item = useItemSelector(makeSelectItem, itemId)
  const isSeller = useItemSelector(makeIsViewerSeller, itemId)
  const { post, remove, report } = useCommentActions(itemId)
  if (!item) return null

  function showAll() {
    dispatch(item_comment_show_all_tap.trackThunk({ itemId }))
    navigation.navigate('ItemDetailComments', { itemId })
  }

  const title = t('public-comments:show-all', { count: commentCount })
  return (
    <>
      <SectionTitle
        title={t('common:comments')}
        option={
          comments.length > 0 && <TextButton kind="text" size="small" omitPadding title={title} onPress={showAll} />
        }
      />
      <ItemDetailItemDetailsBodyWrapper>
        {comments.map((comment) => (
          <Comment key={comment.id} comment={comment} sellerId={item.sellerId} onDelete={remove} onReport={report} />
        ))}
        {comments.length === 0 && <EmptyComments isSeller={isSeller} />}
        <Divider style={styles.divider} />
        <ItemDetailCommentsInput
          itemId={itemId}
          ownerId={item.sellerId}
          onSend={post}
          onFocus={() => dispatch(scrollToItem({ sectionItem }))}
        />
      </ItemDetailItemDetailsBodyWrapper>
    </>
  )
}

const styles = StyleSheet.create({
  divider: { marginTop: spacings.tiny },
})
