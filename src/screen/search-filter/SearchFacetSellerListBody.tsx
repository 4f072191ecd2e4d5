/*
 * Lets the user filter a search by sellers they follow. The paged list of followings supplies user
 * ids, the store's user entities supply names, and the search criteria tell which rows are
 * checked. The state of the list picks between a loading, error, empty or filled view.
 */
import { useTranslation } from 'react-i18next'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { faceOf } from '@/core/store/pagedList'
import { NextPageFooter } from '@/core/ui/list/NextPageFooter'
import { Avatar } from '@/core/user/Avatar'
import { ErrorScreenOverlay, LoadingStateOverlay, spacings, ZeroState } from '@/design'
import type { api } from '@/schema/api'
import { useMyFollowings } from '@/screen/follow/useMyFollowings'
import { type Choice, ChoiceList } from './ChoiceList'
import { selectFilterCriteria } from './filterSelectors'

export function SearchFacetSellerListBody({ searchContextId: id }: { searchContextId: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { list, reload, loadNextPage } = useMyFollowings()
  // The list's rows hold ids only, so names are looked up here.
  const users = useAppSelector((state) => state.entity.users)
  const { sellerId } = useAppSelector((state) => selectFilterCriteria(state, { id }))

  // User ids are strings while the seller filter holds numbers, so both the check and the toggle
  // convert: user "42" is checked when sellerId contains 42.
  const toChoice = (user: api.User): Choice => ({
    key: user.id,
    label: user.name,
    picture: <Avatar userId={user.id} size="small" />,
    isChecked: sellerId.includes(Number(user.id)),
    onPress: () => dispatch(searchActions.toggleSellerFilter({ id, userIds: [Number(user.id)] })),
  })

  switch (faceOf(list)) {
    case 'loading':
      return <LoadingStateOverlay />
    case 'failed':
      return <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: reload }} />
    case 'empty':
      return <ZeroState headline={t('common:nothing-here')} style={{ marginTop: spacings.large }} />
    case 'rows':
      // Rows whose user isn't in the store are left out, as flatMap drops the empty array.
      // Reaching the end loads a page only from the idle state, so scrolling neither doubles a
      // running request nor repeats a failed one; a failed page is retried from the footer.
      return (
        <ChoiceList
          choices={list.rows.flatMap(({ userId }) => users[userId] ?? []).map(toChoice)}
          ListFooterComponent={
            list.nextKey === undefined ? undefined : (
              <NextPageFooter hasFailed={list.nextPageStatus === 'failed'} onRetry={loadNextPage} />
            )
          }
          onEndReached={() => list.nextPageStatus === 'idle' && loadNextPage()}
        />
      )
  }
}
