import { hasVendaroHost, isAppProtocol, isWebURL } from '@/core/web/hosts'
import { api } from '@/schema/api'
import { toURL } from '@/util/text'

const { State } = api.Comment
const SHOWN = [State.STATE_UNSPECIFIED, State.STATE_VISIBLE, State.STATE_APPROVED_BY_ADMIN, State.STATE_WHITELISTED]
const DELETED = [State.STATE_DELETED_BY_AUTHOR, State.STATE_DELETED_BY_ADMIN]

/** Why the comment's text is withheld, if it is. */
export function flagOf({ state }: api.Comment) {
  if (SHOWN.some((shown) => shown === state)) return undefined
  return DELETED.some((deleted) => deleted === state) ? 'deleted' : 'under-review'
}

function isOwnAddress(address: string) {
  const url = toURL(address)
  return !!url && (isWebURL(url) ? hasVendaroHost(url) : isAppProtocol(url))
}

export const isHashtag = (text: string) => text.startsWith('#')

/** Strangers write comments, so an address that leads out of the marketplace stays plain text. */
export function withSafeLinks(body: api.AttributedString) {
  const links = body.links.filter(
    ({ url, range }) => isHashtag(body.string.slice(range?.location)) || isOwnAddress(url),
  )
  return new api.AttributedString({ ...body, links })
}
