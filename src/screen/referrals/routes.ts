/** `itemId` names the order from whose page the user came, for the events. */
export type ReferralsParams = { itemId?: string } | undefined

declare module '@/core/navigation/routes' {
  interface Routes {
    Referrals: ReferralsParams
    InviteFriend: ReferralsParams
    InviteStatus: ReferralsParams
  }
}
