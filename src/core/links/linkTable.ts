import type { Opening } from '@/core/navigation/actionToOpen'
import type { ParamsArgument, RouteName, Routes } from '@/core/navigation/routes'
import { api } from '@/schema/api'
import { matchTabParamToRouteName } from './homeTabParam'
import { toSearchCriteria } from './toSearchCriteria'

/** What a link opens. It never does more than that: anybody can send one. */
export type LinkTarget = { needsUser?: boolean; opening?: Opening; conversationId?: string }

type Link = { id: string; query: URLSearchParams; isPush: boolean }

const { SearchType, ChatSource } = api.TrackRequest

function open<Name extends RouteName>(name: Name, ...[params]: ParamsArgument<Name>): LinkTarget {
  // An open result list would go on showing its own search.
  // New parameters tell a page that is open already that it was asked for again.
  return { opening: { type: name === 'SearchResult' ? 'PUSH' : 'NAVIGATE', name, params: { ...params } } }
}

/** The id keys the store and goes into a search as a number. Nobody has the id 0, and the profile says so. */
const toUserId = (id: string) => (/^[1-9]\d{0,8}$/.test(id) ? id : '0')

const signedIn = (target: LinkTarget): LinkTarget => ({ ...target, needsUser: true })

// Android hands the app only the web links whose paths also stand in app.json.
export const linkTable = new Map<string, (link: Link) => LinkTarget>([
  ['/item/:id', ({ id }) => open('ItemDetail', { itemId: id })],
  ['/u/:id', ({ id }) => open('PublicProfile', { userId: toUserId(id) })],
  ['/search', search],
  ['/home', home],
  ['/chat', (link) => signedIn(chat(link))],
  ['/order/:id', ({ id }) => signedIn(open('OrderStatus', { itemId: id }))],
  ['/balance', () => signedIn(open('Balance'))],
  ['/coupons', () => signedIn(open('Coupons', { type: 'default' }))],
  ['/referrals', () => signedIn(open('Referrals'))],
  ['/notification-settings', () => signedIn(open('NotificationsSettings'))],
  ['/sell', () => open('ListingStack', { mode: 'new' })],
  ['/news/:id', ({ id }) => open('News', { newsId: id })],
  ['/featured/:id', ({ id }) => open('FeaturedPage', { id })],
])

function home({ query }: Link) {
  const params: Routes['SavedSearches'] = { openedAt: Date.now() }
  return open('Home', { screen: matchTabParamToRouteName(query.get('tab') ?? ''), params })
}

function search({ query, isPush }: Link) {
  const searchType = isPush ? SearchType.SEARCH_PUSH : SearchType.SEARCH_DEEPLINK
  return open('SearchResult', { criteria: toSearchCriteria(query), searchType })
}

function chat({ query }: Link) {
  const itemId = query.get('item_id')
  const guestId = query.get('guest_id')
  if (!itemId || !guestId) return {}
  return open('Chat', {
    itemId,
    guestId,
    chatSource: ChatSource.CHAT_SOURCE_NOTIFICATION,
    onOpenNavigationDestination: query.get('open_chat_prompt') === 'meetup_survey' ? 'meetup-survey' : undefined,
  })
}

const ID_PARAMS = ['conversation_id', 'item_id', 'guest_id']

// Ids key the store's plain objects, where "__proto__" or "constructor" would find what all objects share.
const isInherited = (id: string | null) => id !== null && id in Object.prototype

/** Looks at path and query only; whether the host is ours is the caller's question. */
export function matchLink({ pathname, searchParams: query }: URL, { isPush = false } = {}): LinkTarget | undefined {
  if (ID_PARAMS.some((name) => isInherited(query.get(name)))) return undefined
  const conversationId = query.get('conversation_id')
  if (conversationId) return signedIn({ conversationId })

  const [first, segment, ...more] = pathname.split('/').filter(Boolean)
  const row = more.length === 0 ? linkTable.get(segment ? `/${first}/:id` : `/${first}`) : undefined
  try {
    const id = decodeURIComponent(segment ?? '')
    return isInherited(id) ? undefined : row?.({ id, query, isPush })
  } catch (error) {
    if (error instanceof URIError) return undefined
    throw error
  }
}
