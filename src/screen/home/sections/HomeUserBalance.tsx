/*
 * Shows the seller's figures as swipeable pages, either a balance with a link to the web dashboard
 * or a goal with its progress. The page index lives in the outer component, which passes it to the
 * carousel and sends a view event for the page in front. Both kinds of page fill the same preview
 * component with different texts and actions.
 */
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import { api } from '@/schema/api'
import { isNotBlank } from '@/util/text'
import { isGoalRunning } from '../goals'
import {
  home_sell_stats_balance_view,
  home_sell_stats_earnings_view,
  home_sell_stats_goals_edit_tap,
  home_sell_stats_goals_view,
  home_sell_stats_view_cta_tap,
} from '../homeEvents'
import { useGoalCelebration } from '../hooks/useGoalCelebration'
import { HomeItemPreview } from './HomeItemPreview'
import { PagedCarousel } from './PagedCarousel'

export function HomeUserBalance({ content: { lists } }: { content: api.HomeUserBalanceContent }) {
  const dispatch = useAppDispatch()
  const [chosenPage, setPage] = useState(0)
  // A reload may bring fewer lists than before: with page 2 chosen and two lists left, this gives
  // 1. With no lists it gives -1, where the lookup below finds nothing and no event is sent.
  const page = Math.min(chosenPage, lists.length - 1)

  // Runs on the first render and whenever the page or the lists array changes, so freshly loaded
  // lists count as a new view of the same page.
  useEffect(() => {
    const { Kind } = api.HomeUserBalanceItem
    const list = lists[page]
    if (list?.mainItem?.kind === Kind.Kind_TOTAL_EARNINGS) dispatch(home_sell_stats_earnings_view.trackThunk())
    if (list?.mainItem?.kind === Kind.Kind_BALANCE) dispatch(home_sell_stats_balance_view.trackThunk())
    // Tested apart from the main item, so a list that has both can send two events.
    if (list?.goalsItem) dispatch(home_sell_stats_goals_view.trackThunk())
  }, [lists, page, dispatch])

  return <PagedCarousel pages={lists} currentPage={page} renderPage={renderPage} onPageChange={setPage} />
}

/**
 * Kept outside the component because it needs no state, which also gives the carousel the same
 * function on every render. A list that is not a balance and has no goal draws nothing.
 */
function renderPage(list: api.HomeUserBalanceItemList) {
  if (list.itemType === api.HomeUserBalanceItemList.Type.BALANCE) return <HomeItemPreviewBalance list={list} />
  return list.goalsItem && <HomeItemPreviewGoal userGoal={list.goalsItem} />
}

function HomeItemPreviewBalance({ list: { mainItem, subItem } }: { list: api.HomeUserBalanceItemList }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const formatCurrency = useFormatCurrency()
  const { makeWebURL } = useVendaroURL()
  const { openURL } = useWeb()
  const { Format, Kind } = api.HomeUserBalanceItem
  // The fallback gives the preview and the tap event a defined kind even when the main item is
  // missing.
  const kind = mainItem?.kind ?? Kind.Kind_UNSPECIFIED

  // Returns undefined for a missing item or an unknown format, and the caller drops it. A sub item
  // with value 3, NO_FORMAT and the text "sold" reads "3 sold"; without a known format it reads
  // "sold", with no stray space.
  function valueText(item: api.HomeUserBalanceItem | null) {
    if (item?.valueFormat === Format.CURRENCY) return formatCurrency(item.value)
    return item?.valueFormat === Format.NO_FORMAT ? String(item.value) : undefined
  }

  function openDashboard() {
    dispatch(home_sell_stats_view_cta_tap.trackThunk({ userBalanceHomeComponentKind: kind }))
    openURL(makeWebURL('/us/selling/dashboard/'))
  }

  return (
    <HomeItemPreview
      iconKind="balance_24"
      titleStart={mainItem?.text}
      titleEnd={valueText(mainItem)}
      subTitleEnd={[valueText(subItem), subItem?.text].filter(isNotBlank).join(' ')}
      kind={kind}
      btnTitle={t('home:seller-details')}
      btnOnPress={openDashboard}
    />
  )
}

function HomeItemPreviewGoal({ userGoal }: { userGoal: api.HomeUserGoalsItem }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const { goalTitle, progressAmount, targetAmount, ctaTitle } = userGoal
  // Called on every render of the goal page, before any choice about the goal's state, as hooks
  // require.
  useGoalCelebration(userGoal)

  function openGoals() {
    // A goal that is not running opens the goals screen without parameters and sends no edit
    // event. A running one opens it in edit mode with the progress so far.
    if (!isGoalRunning(userGoal)) return navigation.navigate('Goals')
    dispatch(home_sell_stats_goals_edit_tap.trackThunk())
    navigation.navigate('Goals', { mode: 'edit', progress: progressAmount })
  }

  return (
    <HomeItemPreview
      iconKind="goals_24"
      titleStart={`${t('goals:goal-colon')} `}
      subtitleStart={goalTitle}
      titleEnd={formatCurrency(progressAmount)}
      subTitleEnd={`${t('goals:out-of')} ${formatCurrency(targetAmount)}`}
      progressAmount={progressAmount}
      targetAmount={targetAmount}
      btnTitle={ctaTitle}
      btnOnPress={openGoals}
    />
  )
}
