/*
 * Defines what an invitee must do to earn credit, finds the invitations that have got there and
 * pays both sides. Each milestone pairs an SQL condition over the orders with a flag column on the
 * invitation; rewardMilestones selects rows whose condition holds and whose flag is unset, and
 * reward sets the flag and grants the credit. The flags therefore keep a milestone from being paid
 * twice, and inviteesOf shows them as progress.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import type { Viewer } from '../frame/routing.ts'
import { backdated, DAY, now } from '../frame/time.ts'
import { BEN, CROWD_IDS, CROWD_SELLER_IDS } from '../users/sampleUsers.ts'
import { toUser } from '../users/userMessages.ts'
import { getUser } from '../users/users.ts'
import { grantCredit } from '../wallet/credits.ts'

const { InviteeMilestone } = api.InvitationProgress

/**
 * Covers the credit granted here and the welcome coupon given when a code is redeemed.
 */
export const REWARD_LIFETIME = 30 * DAY

/**
 * With inviteeId as the primary key, a person can be invited by one inviter at most. The two flags
 * mean that the reward has been granted, not merely that the orders exist.
 */
export const INVITATION_TABLES = `
  CREATE TABLE invitations (
    inviteeId INTEGER PRIMARY KEY, inviterId INTEGER NOT NULL, ivCert TEXT UNIQUE,
    hasBought BOOLEAN NOT NULL DEFAULT 0, hasSold BOOLEAN NOT NULL DEFAULT 0, created TIME NOT NULL
  );`

type InvitationRow = { inviteeId: number; inviterId: number; hasBought: boolean; hasSold: boolean }

/**
 * For the first purchase the invitee has the welcome coupon instead of credit. Trades between the two don't count, or
 * they could sell each other the same lamp for the reward.
 */
const MILESTONES = [
  {
    kind: InviteeMilestone.Kind.Kind_FIRST_PURCHASE,
    column: 'hasBought',
    description: 'First purchase',
    forInviter: 1000,
    forInvitee: 0,
    // Not before: a purchase can be taken back, the credit can't.
    reached: `EXISTS (
      SELECT 1 FROM orders WHERE state = 'completed' AND buyerId = inviteeId AND sellerId != inviterId
    )`,
  },
  {
    kind: InviteeMilestone.Kind.Kind_HUNDRED_DOLLAR_EARNINGS,
    column: 'hasSold',
    description: '$100 in sales',
    forInviter: 2000,
    forInvitee: 2000,
    reached: `10000 <= (
      SELECT sum(price) FROM orders WHERE state = 'completed' AND sellerId = inviteeId AND buyerId != inviterId
    )`,
  },
] as const

/**
 * The column names stay literal types thanks to "as const", so they can index an InvitationRow.
 */
type Milestone = (typeof MILESTONES)[number]

function reward(
  db: Database,
  { inviteeId, inviterId }: Pick<InvitationRow, 'inviteeId' | 'inviterId'>,
  milestone: Milestone,
) {
  const { column, description, forInviter, forInvitee } = milestone
  // A column name can't be bound as a parameter, so it is written into the statement; it comes
  // from MILESTONES, not from input.
  db.run(`UPDATE invitations SET ${column} = 1 WHERE inviteeId = ?`, inviteeId)
  // Both grants of a milestone share one reference, such as "invitation 7 hasSold".
  const grant = { reference: `invitation ${inviteeId} ${column}`, lifetime: REWARD_LIFETIME }
  const message = `Invite reward: ${getUser(db, inviteeId).name}, ${description.toLowerCase()}`
  grantCredit(db, { ...grant, userId: inviterId, amount: forInviter, message })
  // The first purchase has 0 for the invitee and so makes no second grant.
  if (forInvitee > 0)
    grantCredit(db, { ...grant, userId: inviteeId, amount: forInvitee, message: `Welcome reward: ${description}` })
}

export function rewardMilestones(db: Database) {
  for (const milestone of MILESTONES) {
    // Inside the condition, inviteeId and inviterId refer to the invitation row being tested.
    // Without matching orders the sum is null, the comparison is null too, and the row is left
    // out.
    const due = `SELECT * FROM invitations WHERE NOT ${milestone.column} AND ${milestone.reached}`
    for (const invitation of db.all<InvitationRow>(due)) reward(db, invitation, milestone)
  }
}

/** The people whom the viewer has invited, the latest first. */
export function inviteesOf(viewer: Viewer) {
  const { db, userId } = viewer
  const rows = db.all<InvitationRow>(
    'SELECT * FROM invitations WHERE inviterId = ? ORDER BY created DESC, inviteeId DESC',
    userId,
  )
  return rows.map((invitation) => {
    const { name, photoUrl } = toUser(viewer, getUser(db, invitation.inviteeId))
    // Signing up is complete as soon as the row exists. It has no flag or reward, so it is added
    // here and not kept in MILESTONES.
    const inviteeMilestones = [
      new InviteeMilestone({ kind: InviteeMilestone.Kind.Kind_SIGN_UP, completed: true, description: 'Signed up' }),
      ...MILESTONES.map(
        ({ kind, column, description, forInviter }) =>
          new InviteeMilestone({ kind, description, completed: invitation[column], creditReward: forInviter }),
      ),
    ]
    return new api.InvitationProgress({ inviteeDisplayName: name, inviteePhotoUrl: photoUrl, inviteeMilestones })
  })
}

/** Ben invited a seller and two buyers, so long ago that the credit has expired. */
export function seedInvitations(db: Database) {
  const [seller] = CROWD_SELLER_IDS
  for (const [index, inviteeId] of [...CROWD_SELLER_IDS.slice(0, 1), ...CROWD_IDS.slice(-2)].entries()) {
    // The three invitations lie 390, 380 and 370 days back, far beyond the 30 days that credit
    // lasts.
    backdated(now() - (390 - index * 10) * DAY, () => {
      const invitation = { inviteeId, inviterId: BEN }
      db.insert('invitations', { ...invitation, created: now() })
      // The seller gets both milestones and the buyers the first. They are granted directly,
      // without looking at orders, and after the insert, since reward updates the invitation's
      // row.
      for (const milestone of MILESTONES.slice(0, inviteeId === seller ? 2 : 1)) reward(db, invitation, milestone)
    })
  }
}
