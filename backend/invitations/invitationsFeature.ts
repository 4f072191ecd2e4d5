/*
 * Serves the invitation routes: sharing one's code as a link or by mail, following the progress of
 * invitees, and checking or redeeming someone else's code. Redeeming writes one row to the
 * invitations table and grants the welcome coupon at once. The credit comes later, from the due
 * hook, which looks through those rows for milestones reached. The status route reads the same
 * rows, so its totals follow the milestone flags and still include credit that has since expired.
 */
import { api } from '../../src/schema/api.ts'
import { spendFromLimit } from '../account/limits.ts'
import { plainNameOf } from '../account/nameRules.ts'
import { emailFaultOf } from '../account/signUp.ts'
import { sendToOutbox } from '../control/outbox.ts'
import type { Database } from '../frame/database.ts'
import { badInput, Refusal } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { DAY, now } from '../frame/time.ts'
import { sumOf } from '../money/money.ts'
import { requireGoodStanding } from '../users/standing.ts'
import { findUserByEmail, getUser, type UserRow } from '../users/users.ts'
import { grantCoupon, WELCOME_COUPON_ID } from '../wallet/wallet.ts'
import { INVITATION_TABLES, inviteesOf, REWARD_LIFETIME, rewardMilestones, seedInvitations } from './milestones.ts'

/**
 * Counted back from the moment of redeeming: an account exactly one day old may still use a code.
 */
const NEW_ACCOUNT_AGE = DAY

/**
 * Trims the code and puts it in capitals, so " friend1003" finds the owner of FRIEND1003. The
 * answer is undefined when no undeleted user has the code. Validation asks no more than this,
 * while the rules on who may use a code apply when it is redeemed.
 */
const inviterOf = (db: Database, code: string) =>
  db.column<number>('SELECT id FROM users WHERE invitationCode = ? AND NOT isDeleted', code.trim().toUpperCase())[0]

const invalidCode = (message: string) => new Refusal(400, 'INVALID_IVCODE', message)

/**
 * The link is a relative path, which the link route makes absolute with url().
 */
function invitationOf({ name, invitationCode: code }: UserRow) {
  const message = `${name} invites you to Vendaro. Sign up with the code ${code} to get a $10 coupon`
  return { code, link: `/?iv_code=${code}`, message }
}

export const invitationsFeature: Feature = {
  tables: INVITATION_TABLES,
  seed: seedInvitations,
  due: rewardMilestones,

  routes: [
    route('GET /v1/invitation/iv_url', api.GetIvUrlResponse, ({ db, url, requireUser }) => {
      const { link, message } = invitationOf(getUser(db, requireUser()))
      return { ivUrl: url(link), message: `${message}: ${url(link)}` }
    }),

    route('GET /v1/invitation/status', api.InvitationStatusPageResponse, (call) => {
      const invitations = inviteesOf(call)
      // With the purchase milestone reached and the sales milestone open, an invitee adds 1000 to
      // the earned points and 2000 to the pending ones.
      const milestones = invitations.flatMap(({ inviteeMilestones }) => inviteeMilestones)
      return {
        invitations,
        totalEarnedPoints: sumOf(milestones, ({ completed, creditReward }) => (completed ? creditReward : 0)),
        totalPendingPoints: sumOf(milestones, ({ completed, creditReward }) => (completed ? 0 : creditReward)),
      }
    }),

    routeWithBody(
      'POST /v1/invitation/send_invite_email',
      api.SendInviteEmailRequest,
      api.SendInviteEmailResponse,
      (call, { inviteeEmail, inviteeName }) => {
        const { SUCCESS, ALREADY_REGISTERED } = api.SendInviteEmailResponse.SendEmailResult
        const userId = call.requireUser()
        requireGoodStanding(call, userId, 'sending')
        const recipient = inviteeEmail.trim().toLowerCase()
        if (emailFaultOf(recipient)) throw badInput('This isn’t a full email address.')
        // Answered before the limit is charged, so an address that already has an account doesn't
        // use up one of the day's mails.
        if (findUserByEmail(call.db, recipient)) return { inviteEmailSent: ALREADY_REGISTERED }

        spendFromLimit(call.db, 'invitation', String(userId))
        const user = getUser(call.db, userId)
        // Both names are typed by users and end up in a mail to a third person. Where plainNameOf
        // gives no name, a neutral word stands in, as in "Hi there! A friend invites you…".
        const { code, link, message } = invitationOf({ ...user, name: plainNameOf(user.name) ?? 'A friend' })
        const text = `Hi ${plainNameOf(inviteeName.trim()) ?? 'there'}! ${message}.`
        sendToOutbox(call.db, { channel: 'email', recipient, text, code, link })
        return { inviteEmailSent: SUCCESS }
      },
    ),

    routeWithBody(
      'POST /v1/invitation/validate_invite_code',
      api.PostValidateInviteCodeRequest,
      api.PostValidateInviteCodeResponse,
      ({ db }, { inviteCode }) => ({ isValid: inviterOf(db, inviteCode) !== undefined }),
    ),

    routeWithBody(
      'POST /v1/invitation',
      api.InvitationRequest,
      api.Empty,
      ({ db, requireUser }, { ivCode, ivCert }) => {
        const invitee = getUser(db, requireUser())
        const inviterId = inviterOf(db, ivCode)
        // One's own code gets the same answer as an unknown one.
        if (inviterId === undefined || inviterId === invitee.id) throw invalidCode('This invite code isn’t valid.')

        const [earlierInviterId] = db.column<number>(
          'SELECT inviterId FROM invitations WHERE inviteeId = ?',
          invitee.id,
        )
        // Sending the same code again succeeds without a second coupon. This has to come before
        // the next two checks, or a repeated request would fail as already used, or as too late
        // once the account is over a day old.
        if (earlierInviterId === inviterId) return {}
        if (earlierInviterId !== undefined) throw invalidCode('You’ve already used an invite code.')
        if (invitee.created < now() - NEW_ACCOUNT_AGE) throw invalidCode('Invite codes are for new accounts only.')
        if (db.get('SELECT inviteeId FROM invitations WHERE ivCert = ?', ivCert)) {
          throw new Refusal(400, 'DUPLICATED_IVCERT', 'An invite code has already been used on this device.')
        }

        // An empty ivCert is stored as null because the column is UNIQUE: it accepts many nulls
        // but a single empty string, so a second invitee without one would otherwise fail to
        // insert.
        db.insert('invitations', { inviteeId: invitee.id, inviterId, ivCert: ivCert || null, created: now() })
        grantCoupon(db, invitee.id, WELCOME_COUPON_ID, REWARD_LIFETIME)
        return {}
      },
    ),
  ],
}
