import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { FloatingArea, useFloatingButtonScroll } from '@/core/ui/floating/FloatingArea'
import { PagedListView, type ShownList } from '@/core/ui/list/PagedListView'
import { public_profile_followers_view, public_profile_following_view } from '@/core/user/profileEvents'
import { FloatingActionButton, ListDivider, ListZeroState, spacings } from '@/design'
import followPeople from '@/design/art/follow-people.svg'
import { FollowListItem } from './FollowListItem'
import type { FollowEntry } from './followSlice'
import type { FollowSide } from './routes'

const SIDES = {
  followers: { view: public_profile_followers_view, ownOptions: ['block'], textKey: 'followers' },
  followings: { view: public_profile_following_view, ownOptions: ['block', 'unfollow'], textKey: 'following' },
} as const

type Props = {
  side: FollowSide
  userId: string
  list: ShownList<FollowEntry>
  sortOrder?: number
  onSortClicked?: () => void
}

export function FollowListTab({ side, userId, list, sortOrder, onSortClicked }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { bounceValue, scrollProps } = useFloatingButtonScroll()
  const isOwn = useAppSelector((state) => state.auth.currentUserID === userId)
  const name = useAppSelector((state) => state.entity.users[userId]?.name ?? '')
  const { view, ownOptions, textKey } = SIDES[side]
  const options = isOwn ? ownOptions : undefined
  const canSort = onSortClicked !== undefined && list.rows.length > 0

  useFocusEffect(useCallback(() => void dispatch(view.trackThunk({ userId })), [dispatch, view, userId]))
  const renderRow = useCallback((entry: FollowEntry) => <FollowListItem entry={entry} options={options} />, [options])

  return (
    <View style={styles.tab}>
      <PagedListView
        // Another order begins at its top.
        key={sortOrder}
        testID={side}
        list={list}
        keyOf={keyOf}
        renderRow={renderRow}
        onEndReachedThreshold={1}
        ItemSeparatorComponent={ListDivider}
        contentContainerStyle={canSort && styles.content}
        empty={
          <ListZeroState
            art={followPeople}
            headline={t(`common:${textKey}`)}
            body={
              isOwn
                ? t(`public-profile:follows.zero-state-your-${textKey}`)
                : t(`public-profile:follows.zero-state-${textKey}`, { name })
            }
          />
        }
        {...scrollProps}
      />
      {canSort && (
        <FloatingArea bounceValue={bounceValue}>
          <FloatingActionButton title={t('common:sort')} iconKind="sort_16" onPress={onSortClicked} />
        </FloatingArea>
      )}
    </View>
  )
}

const keyOf = ({ userId }: FollowEntry) => userId

const styles = StyleSheet.create({
  tab: { flex: 1 },
  // The last row, or the retry below it, can be scrolled clear of the sort button.
  content: { paddingBottom: spacings.xLarge },
})
