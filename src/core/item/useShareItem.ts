import { useMemo } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform } from 'react-native'
import { useAppStore } from '@/core/store/hooks'
import { INVITEE_COUPON_VALUE } from '@/core/ui/InviteReferralBanner'
import { useToast } from '@/core/ui/toast/useToast'
import { buildSettings } from '@/platform/buildSettings'
import { openShareSheet } from '@/platform/sharing'
import { Logger } from '@/util/logger'

export function useShareItem() {
  const { t } = useTranslation()
  const store = useAppStore()
  const { showToast } = useToast()

  return useMemo(() => {
    function makeURL(itemId: string) {
      const base = buildSettings.ITEM_SHARE_URL + encodeURIComponent(itemId)
      return `${base}?sv=${store.getState().auth.currentUserID ? '0' : 'lg'}`
    }

    function makeSubject(itemId: string) {
      const item = store.getState().entity.items[itemId]
      return item && t('share-item:subject', { name: item.name })
    }

    function makeMessage(itemId: string) {
      const { auth, entity } = store.getState()
      const item = entity.items[itemId]
      if (!item) return undefined
      // Android's share sheet has no place of its own for the link.
      const link = Platform.OS === 'android' ? `\n${makeURL(itemId)}` : ''
      const values = { link, item_name: item.name }
      if (!auth.currentUserID) return t('share-item:buyer-message-logged-out', values).trim()

      const self = entity.userSelfs[auth.currentUserID]
      const invitation =
        self && t('invite:share-text', { inviteeCouponValue: INVITEE_COUPON_VALUE, ivCode: self.ivCode })
      const role = auth.currentUserID === item.sellerId ? 'seller' : 'buyer'
      return t(`share-item:${role}-message`, { ...values, share_text: invitation ?? '' }).trim()
    }

    function share(itemId: string) {
      openShareSheet({ message: makeMessage(itemId), url: makeURL(itemId), title: makeSubject(itemId) }).then(
        (outcome) => outcome === 'copied' && showToast(t('common:link-copied-to-clipboard')),
        Logger.error,
      )
    }

    return { makeURL, makeSubject, makeMessage, share }
  }, [t, store, showToast])
}
