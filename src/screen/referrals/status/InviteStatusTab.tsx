import { useScrollToTop } from '@react-navigation/native'
import { useMemo, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useTrackOnSettledFocus } from '@/core/analytics/useViewEvent'
import { getInvitationStatus } from '@/core/api/endpoints/invitation'
import { useShowDialogOnError } from '@/core/api/useShowDialogOnError'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppDispatch } from '@/core/store/hooks'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { type PagedListRef, PagedListView } from '@/core/ui/list/PagedListView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import {
  ActionChip,
  animateNextLayout,
  Frame,
  Illustration,
  ListDivider,
  spacings,
  Text,
  useHorizontalPadding,
  ZERO_STATE_TOP_SIZE,
  ZeroState,
} from '@/design'
import invitation from '@/design/art/invitation.svg'
import type { api } from '@/schema/api'
import { Disclaimer } from '../Disclaimer'
import { invitepage_status_view } from '../referralEvents'
import { useShareLink } from '../referralHooks'
import { InviteeProgress } from './InviteeProgress'

type Invitee = api.InvitationProgress
type Filter = 'all' | 'in_progress' | 'completed'

const isCompleted = ({ inviteeMilestones }: Invitee) => inviteeMilestones.every(({ completed }) => completed)

export function InviteStatusTab() {
  const dispatch = useAppDispatch()
  const showDialogOnError = useShowDialogOnError()
  const statusPage = useLoadable({
    select: (state) => state.invitation.statusPage,
    load: () => getInvitationStatus(),
    freshFor: Number.POSITIVE_INFINITY,
    onError: showDialogOnError(),
  })
  const { isRefreshing, refresh } = statusPage
  useTrackOnSettledFocus(() => dispatch(invitepage_status_view.trackThunk()))

  return (
    <LoadableView loadable={statusPage}>
      {(page) => <Invitees page={page} isRefreshing={isRefreshing} onRefresh={refresh} />}
    </LoadableView>
  )
}

type InviteesProps = { page: api.InvitationStatusPageResponse; isRefreshing: boolean; onRefresh: () => void }

function Invitees({ page, isRefreshing, onRefresh }: InviteesProps) {
  const { invitations } = page
  const listRef = useRef<PagedListRef<Invitee>>(null)
  useScrollToTop(listRef)

  // A choice holds for the answer it was made on: each load shows everybody again.
  const [choice, setChoice] = useState<{ page: object; filter: Filter }>()
  const filter = choice?.page === page ? choice.filter : 'all'
  // Not in the rows, which are recycled.
  const [expanded, setExpanded] = useState<Invitee[]>([])

  const lists = useMemo(
    () => ({
      all: invitations,
      in_progress: invitations.filter((invitee) => !isCompleted(invitee)),
      completed: invitations.filter(isCompleted),
    }),
    [invitations],
  )

  function toggle(invitee: Invitee) {
    animateNextLayout()
    setExpanded((held) => (held.includes(invitee) ? held.filter((other) => other !== invitee) : [...held, invitee]))
  }

  const header = (
    <View style={[styles.header, useHorizontalPadding()]}>
      <YourEarnings amount={page.totalEarnedPoints} />
      <PeopleYouInvited />
      <FilterChips lists={lists} selectedFilter={filter} onSelect={(filter) => setChoice({ page, filter })} />
    </View>
  )

  return (
    <PagedListView
      ref={listRef}
      list={{ rows: lists[filter], status: 'loaded', isRefreshing, refresh: onRefresh }}
      keyOf={(invitee) => String(invitations.indexOf(invitee))}
      renderRow={(invitee) => (
        <InviteeProgress invitationProgress={invitee} isExpanded={expanded.includes(invitee)} onPress={toggle} />
      )}
      ItemSeparatorComponent={ListDivider}
      ListHeaderComponent={header}
      ListFooterComponent={Disclaimer}
      empty={<NoInvitees />}
    />
  )
}

function YourEarnings({ amount }: { amount: number }) {
  const { t } = useTranslation()
  const total = useFormatCurrency()(amount)
  const [title, hint] = [t('invite:your-earnings'), t('invite:earn-more')]
  return (
    <Frame
      accessible
      accessibilityRole="text"
      accessibilityLabel={`${title}: ${total}. ${hint}`}
      style={styles.earnings}
    >
      <View style={styles.earningsTexts}>
        <Text typography="h4">{title}</Text>
        <Text typography="p2" color="mediumGray">
          {hint}
        </Text>
      </View>
      <Text typography="h0" color="primary">
        {total}
      </Text>
    </Frame>
  )
}

function PeopleYouInvited() {
  const { t } = useTranslation()
  return (
    <View style={styles.heading}>
      <Text typography="h4" accessibilityRole="header">
        {t('invite:people-you-invited')}
      </Text>
      <Text typography="p3" color="mediumGray">
        {t('invite:here-is-the-progress')}
      </Text>
    </View>
  )
}

type ChipsProps = { lists: Record<Filter, Invitee[]>; selectedFilter: Filter; onSelect: (filter: Filter) => void }

function FilterChips({ lists, selectedFilter, onSelect }: ChipsProps) {
  const { t } = useTranslation()
  const chips: [Filter, string][] = [
    ['all', t('invite:filter-chips.all', { numTotalInvites: lists.all.length })],
    ['in_progress', t('invite:filter-chips.in-progress', { numInProgressInvites: lists.in_progress.length })],
    ['completed', t('invite:filter-chips.completed', { numCompletedInvites: lists.completed.length })],
  ]

  function spokenLabel(filter: Filter) {
    const { length } = lists[filter]
    const kind = t('invite:accessibility.filter-by', { filterKind: filter.replace('_', ' ') })
    return `${kind} ${length} ${t(length === 1 ? 'invite:accessibility.result' : 'invite:accessibility.results')}`
  }

  return (
    <View style={styles.chips}>
      {chips.map(([filter, label]) => (
        <ActionChip
          key={filter}
          chipKind="choice"
          design={{ kind: 'labelOnly', label }}
          selected={filter === selectedFilter}
          accessibilityLabel={spokenLabel(filter)}
          onPress={() => onSelect(filter)}
        />
      ))}
    </View>
  )
}

function NoInvitees() {
  const { t } = useTranslation()
  const share = useShareLink('invitepage_status')
  return (
    <ZeroState
      top={<Illustration source={invitation} size={ZERO_STATE_TOP_SIZE} />}
      headline={t('common:nothing-here')}
      body={t('invite:zero-state.start-inviting')}
      ctaButtonProps={{ title: t('invite:zero-state.share-your-link'), onPress: share }}
      style={styles.empty}
    />
  )
}

const styles = StyleSheet.create({
  header: { gap: spacings.xxSmall, paddingTop: spacings.xSmall, paddingBottom: spacings.tiny },
  earnings: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacings.xxSmall,
    padding: spacings.xSmall,
  },
  earningsTexts: { flex: 1, minWidth: 140 },
  heading: { marginTop: spacings.xxSmall },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.tiny },
  empty: { marginTop: spacings.xSmall, marginBottom: 0 },
})
