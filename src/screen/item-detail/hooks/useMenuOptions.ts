import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import { useShowToastAndLogOnError } from '@/core/api/toastOnError'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { makeSelectSearchCriteriaWithItemId, useItemSelector } from '@/core/item/itemSelectors'
import { useNavigateToChat } from '@/core/item/useNavigateToChat'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { addSavedSearch } from '@/core/search/operations/searchOperations'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import type { MenuOption } from '@/design'
import { api } from '@/schema/api'
import { useToggleFollowUser } from '@/screen/public-profile/useToggleFollowUser'
import { useBusyAction } from '@/util/useBusyAction'
import { useItemActions } from './useItemActions'
import { useListingChanges } from './useListingChanges'
import { useOpenShare } from './useOpenShare'

const { MenuAction } = api.ItemDetailTopBarComponent

export function useMenuOptions(item: api.Item, menuActions: api.ItemDetailTopBarComponent.MenuAction[]) {
  const { id: itemId, sellerId } = item
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { login } = useLogin()
  const share = useOpenShare(itemId)
  const { openPath } = useHelpCenter()
  const { navigateToChat } = useNavigateToChat()
  const itemDetailContextId = useItemDetailContext().itemDetailState.id
  const actions = useItemActions(itemId)
  const listing = useListingChanges(item)
  const follow = useToggleFollowUser({ userId: sellerId })
  const notice = useGetNotified(itemId)
  const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_ITEM_DETAIL_IMAGE_MENU

  const options: Record<number, MenuOption> = {
    [MenuAction.MenuAction_SHARE]: { label: t('common:share'), onPress: share },
    [MenuAction.MenuAction_REPORT]: { label: t('common:report'), onPress: actions.report },
    [MenuAction.MenuAction_SELL_SIMILAR_ITEM]: {
      label: t('search:sell-similar'),
      onPress: () => actions.list('similar'),
    },
    [MenuAction.MenuAction_RESELL]: { label: t('item-detail:menu.resell'), onPress: () => actions.list('resell') },
    [MenuAction.MenuAction_RELIST]: { label: t('selling:relist'), onPress: () => actions.list('relist') },
    [MenuAction.MenuAction_MESSAGE_SELLER]: {
      label: t('item-detail:seller.message'),
      onPress: () => navigateToChat({ itemId, itemDetailContextId, chatSource }),
    },
    [MenuAction.MenuAction_TOGGLE_FOLLOW_SELLER]: {
      label: t(follow.isFollowing ? 'item-detail:menu.unfollow-seller' : 'item-detail:menu.follow-seller'),
      disabled: follow.isDisabled,
      onPress: () => login(follow.toggleFollowUser),
    },
    [MenuAction.MenuAction_SEE_SELLER]: {
      label: t('item-detail:menu.see-seller'),
      onPress: () => navigation.push('PublicProfile', { userId: sellerId }),
    },
    [MenuAction.MenuAction_ORDER_STATUS]: { label: t('selling:view-order'), onPress: actions.viewOrder },
    [MenuAction.MenuAction_GET_HELP]: {
      label: t('item-detail:menu.get-help'),
      onPress: () => openPath(HelpCenterUrlPaths.HOME),
    },
    [MenuAction.MenuAction_GET_NOTIFIED]: {
      label: t('item-detail:menu.get-notified'),
      onPress: () => login(notice.save),
    },
    [MenuAction.MenuAction_TOGGLE_ACTIVATE]: {
      label: t(listing.isDeactivated ? 'common:activate' : 'common:deactivate'),
      onPress: listing.toggleActive,
    },
    [MenuAction.MenuAction_DELETE]: { label: t('common:delete'), destructive: true, onPress: listing.askToDelete },
  }

  return {
    menuOptions: menuActions.flatMap((action) => options[action] ?? []),
    isBusy: listing.isBusy || follow.isLoading || notice.isBusy,
  }
}

function useGetNotified(itemId: string) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showToast } = useToast()
  const showToastAndLogOnError = useShowToastAndLogOnError()
  const { isBusy, run } = useBusyAction()
  const criteria = useItemSelector(makeSelectSearchCriteriaWithItemId, itemId)

  async function save() {
    const outcome = criteria && (await dispatch(addSavedSearch({ criteria }), showToastAndLogOnError()))
    if (addSavedSearch.fulfilled.match(outcome)) showToast(t('search:search-saved'))
  }

  return { isBusy, save: () => run(save) }
}
