/*
 * Builds the link, subject and message for sharing an item and hands them to the system's share
 * sheet. The store is read when a function is called, so the texts follow the current user and
 * item although the functions themselves stay the same between renders.
 */
import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { inviteText } from '@/core/account/inviteText'
import { useAppStore } from '@/core/store/hooks'
import { linkInMessage, useSystemShare } from '@/core/ui/useSystemShare'
import { buildSettings } from '@/platform/buildSettings'

export function useShareItem() {
  const { t } = useTranslation()
  const store = useAppStore()
  const systemShare = useSystemShare()

  return useMemo(() => {
    function makeURL(itemId: string) {
      const { auth, item } = store.getState()
      const details = item.details[itemId]?.data?.contents?.itemDetailsContents.find((entry) => entry.itemId === itemId)
      // The server's share link comes first; an absent or empty one gives way to the built one.
      // Signed out, the id 'a/b' ends the link as 'a%2Fb?sv=lg'.
      const base = details?.shareUrl || buildSettings.ITEM_SHARE_URL + encodeURIComponent(itemId)
      return `${base}?sv=${auth.currentUserID ? '0' : 'lg'}`
    }

    function makeSubject(itemId: string) {
      const item = store.getState().entity.items[itemId]
      return item && t('share-item:subject', { name: item.name })
    }

    function makeMessage(itemId: string) {
      const { auth, entity } = store.getState()
      const item = entity.items[itemId]
      // Without the item there is no message, yet `share` still passes on the link.
      if (!item) return undefined
      const values = { link: linkInMessage(makeURL(itemId)), item_name: item.name }
      if (!auth.currentUserID) return t('share-item:buyer-message-logged-out', values).trim()

      // The invitation is added for signed-in users alone, and the wording depends on whether the
      // user sells the item.
      const invitation = inviteText(entity.userSelfs[auth.currentUserID]?.ivCode)
      const role = auth.currentUserID === item.sellerId ? 'seller' : 'buyer'
      return t(`share-item:${role}-message`, { ...values, share_text: invitation }).trim()
    }

    function share(itemId: string) {
      systemShare({ message: makeMessage(itemId), url: makeURL(itemId), title: makeSubject(itemId) })
    }

    return { makeURL, makeSubject, makeMessage, share }
  }, [t, store, systemShare])
}
