import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { inviteText } from '@/core/account/inviteText'
import { getUserSelf } from '@/core/api/endpoints/user'
import { doNothingOnError } from '@/core/api/errorHandlers'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { makeSelectCurrentUserSelfIVCode } from '@/core/store/currentUserSelectors'
import { useAppDispatch, useAppSelector, useAppStore, useMemoizedAppSelector } from '@/core/store/hooks'
import { linkInMessage } from '@/core/ui/useSystemShare'
import { useVendaroURL } from '@/core/web/useVendaroURL'

export function useShareProfile() {
  const { t } = useTranslation()
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const { makeWebURL } = useVendaroURL()
  const currentUserId = useAppSelector(selectCurrentUserID)
  const ivCode = useMemoizedAppSelector(makeSelectCurrentUserSelfIVCode, (state, select) => select(state))

  useEffect(() => {
    if (currentUserId && ivCode === undefined) dispatch(getUserSelf(), doNothingOnError())
  }, [dispatch, currentUserId, ivCode])

  const nameOf = (userId: string) => store.getState().entity.users[userId]?.name

  const makeURL = (userId: string) =>
    `${makeWebURL(`/u/${encodeURIComponent(userId)}`)}?sv=${currentUserId ? '0' : 'lg'}`

  function makeSubject(userId: string) {
    const name = nameOf(userId)
    return name && t('public-profile:share.subject', { seller_name: name })
  }

  function makeMessage(userId: string) {
    const values = { link: linkInMessage(makeURL(userId)), seller_name: nameOf(userId) ?? '' }
    if (!currentUserId) return t('public-profile:share.seller-profile-logged-out', values).trim()
    const whose = userId === currentUserId ? 'own' : 'seller'
    return t(`public-profile:share.${whose}-profile`, { ...values, share_text: inviteText(ivCode) }).trim()
  }

  return { makeURL, makeSubject, makeMessage }
}
