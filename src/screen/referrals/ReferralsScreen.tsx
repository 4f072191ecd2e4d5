import { useEffect } from 'react'
import { forSignedInUser } from '@/core/account/forSignedInUser'
import { getInvitationUrl } from '@/core/api/endpoints/invitation'
import { createTopTabNavigator } from '@/core/navigation/createTopTabNavigator'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { InviteFriendTab } from './invite/InviteFriendTab'
import { InviteStatusTab } from './status/InviteStatusTab'

const TopTab = createTopTabNavigator()

export const ReferralsScreen = forSignedInUser(function Referrals() {
  const dispatch = useAppDispatch()
  const itemId = useAppRouteParams('Referrals')?.itemId
  const lacksLink = useAppSelector((state) => state.invitation.invitationUrlResponse === undefined)

  useEffect(() => {
    if (lacksLink) dispatch(getInvitationUrl())
  }, [dispatch, lacksLink])

  return (
    <TopTab.Navigator>
      <TopTab.Screen name="InviteFriend" component={InviteFriendTab} initialParams={{ itemId }} />
      <TopTab.Screen name="InviteStatus" component={InviteStatusTab} initialParams={{ itemId }} />
    </TopTab.Navigator>
  )
})
