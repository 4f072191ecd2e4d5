/*
 * Shows the text at the head of an item page: its time, a link to its comments, its name and its
 * price. The item comes in as a prop, while the comment count and the price block are looked up by
 * its id. The link either opens the comments screen or asks the page, through the store, to scroll
 * to its comments section.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useLogin } from '@/core/account/useLogin'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { usePastTimeFormat } from '@/core/format/dateTimeHooks'
import { makeSelectCommentCount, useItemSelector } from '@/core/item/itemSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { Pressable, spacings, Text } from '@/design'
import { api } from '@/schema/api'
import { scrollToItem } from '../itemDetailSlice'
import { ItemDetailItemPrice } from './ItemDetailItemPrice'

type Props = { item: api.Item; promotionMessage?: api.AttributedString | null }

export function ItemDetailBasicInfo({ item, promotionMessage }: Props) {
  const { t } = useTranslation()
  const { format } = usePastTimeFormat()
  // Undefined means that no count is known, and the link is left out. 0 is a real count and gets a
  // link with a text of its own.
  const commentCount = useItemSelector(makeSelectCommentCount, item.id)
  // Only an updated time later than the created one shows as an update; equal times show as
  // created.
  return (
    <View style={styles.column}>
      <View style={styles.timeLine}>
        <Text typography="p4" color="mediumGray">
          {item.updated > item.created
            ? t('item-detail:updated-time', { updated: format(item.updated) })
            : t('item-detail:created-time', { created: format(item.created) })}
        </Text>
        {commentCount !== undefined && <CommentsLink itemId={item.id} count={commentCount} />}
      </View>
      <Text typography="h2" color="black" accessibilityRole="header" selectable>
        {item.name}
      </Text>
      <ItemDetailItemPrice itemId={item.id} promotionMessage={promotionMessage} />
    </View>
  )
}

function CommentsLink({ itemId, count }: { itemId: string; count: number }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { isLoggedIn } = useLogin()
  // Stands after the other hooks, so that the early return leaves their order the same on every
  // render. A new hook belongs above it.
  if (useExperiment('app-public-comments') < BaseExperimentVariant.EXPERIMENT) return null

  function showComments() {
    // The separate screen needs both comments and a login: 3 comments while logged in navigate
    // there, but 0 comments or a logged-out viewer scroll the page instead. The login is asked for
    // at the press, not at render.
    if (count > 0 && isLoggedIn()) navigation.navigate('ItemDetailComments', { itemId })
    else dispatch(scrollToItem({ sectionItem: { kind: api.ItemDetailComponent.Kind.Kind_COMMENTS, viewOffset: 0 } }))
  }

  return (
    <Pressable accessibilityRole="link" hitSlop={14} onPress={showComments}>
      <Text typography="p4" numberOfLines={1} style={styles.link}>
        {count === 0 ? t('public-comments:no-comments-yet') : t('public-comments:count-comments', { count })}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  column: { flex: 1, gap: spacings.micro },
  // Raised, or the name would cover the link's hit slop.
  timeLine: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacings.xxSmall, zIndex: 1 },
  link: { textDecorationLine: 'underline' },
})
