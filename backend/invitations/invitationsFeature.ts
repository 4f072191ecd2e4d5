import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { Refusal } from '../frame/refusal.ts'
import { type Feature, routeWithBody } from '../frame/routing.ts'
import { DAY, now } from '../frame/time.ts'
import { getUser } from '../users/users.ts'
import { grantCoupon, WELCOME_COUPON_ID } from '../wallet/wallet.ts'

const NEW_ACCOUNT_AGE = DAY
const COUPON_LIFETIME = 30 * DAY

const inviterOf = (db: Database, code: string) =>
  db.column<number>('SELECT id FROM users WHERE invitationCode = ?', code.trim().toUpperCase())[0]

const invalidCode = (message: string) => new Refusal(400, 'INVALID_IVCODE', message)

export const invitationsFeature: Feature = {
  tables: `
    CREATE TABLE invitations (
      inviteeId INTEGER PRIMARY KEY, inviterId INTEGER NOT NULL, ivCert TEXT UNIQUE, created TIME NOT NULL
    );`,

  routes: [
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
        if (inviterId === undefined || inviterId === invitee.id) throw invalidCode('This invite code isn’t valid.')

        const [earlierInviterId] = db.column<number>(
          'SELECT inviterId FROM invitations WHERE inviteeId = ?',
          invitee.id,
        )
        if (earlierInviterId === inviterId) return {}
        if (earlierInviterId !== undefined) throw invalidCode('You’ve already used an invite code.')
        if (invitee.created < now() - NEW_ACCOUNT_AGE) throw invalidCode('Invite codes are for new accounts only.')
        if (db.get('SELECT inviteeId FROM invitations WHERE ivCert = ?', ivCert)) {
          throw new Refusal(400, 'DUPLICATED_IVCERT', 'An invite code has already been used on this device.')
        }

        db.insert('invitations', { inviteeId: invitee.id, inviterId, ivCert: ivCert || null, created: now() })
        grantCoupon(db, invitee.id, WELCOME_COUPON_ID, COUPON_LIFETIME)
        return {}
      },
    ),
  ],
}
