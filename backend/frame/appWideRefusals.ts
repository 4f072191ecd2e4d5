import { api } from '../../src/schema/api.ts'
import { art } from '../pictures/addresses.ts'
import { type ErrorCode, Refusal } from './refusal.ts'
import type { Viewer } from './routing.ts'

const MESSAGES: Partial<Record<ErrorCode, string>> = {
  UNSUPPORTED_VERSION: 'Please update Vendaro to keep using it.',
  DOWN_FOR_MAINTENANCE: 'Vendaro is down for maintenance. Please try again in a few minutes.',
  FORCE_LOGOUT: 'Your session has ended. Please sign in again.',
  USER_SUSPENDED: 'Buying and selling are paused for your account while we review it.',
  USER_AGREEMENT_CONSENT_REQUIRED: 'Please read and accept our terms to continue.',
  CIP_REQUIRED: 'Please confirm your identity to continue.',
  CARD_VERIFICATION_REQUIRED: 'Please verify your card to continue.',
}

const STATUSES: Partial<Record<ErrorCode, number>> = {
  DOWN_FOR_MAINTENANCE: 503,
  FORCE_LOGOUT: 401,
  USER_SUSPENDED: 403,
  USER_AGREEMENT_CONSENT_REQUIRED: 403,
  CIP_REQUIRED: 403,
  CARD_VERIFICATION_REQUIRED: 403,
  NOT_FOUND: 404,
  ITEM_STATE_CHANGED: 409,
  CONFLICT: 409,
}

export function consentModal({ url }: Pick<Viewer, 'url'>) {
  return new api.UserAgreementConsentModal({
    kinds: ['terms_of_service', 'privacy_policy'],
    title: 'Our terms and your privacy',
    message: 'To buy and sell on Vendaro, please read and accept the Terms of service and the Privacy policy.',
    consentButtonText: 'Agree and continue',
    designType: api.UserAgreementConsentModal.DesignType.DesignType_TOS_PRIVACY_POLICY,
    links: [
      new api.Link({ title: 'Terms of service', url: url('/tos'), systemName: 'terms_of_service' }),
      new api.Link({ title: 'Privacy policy', url: url('/privacy'), systemName: 'privacy_policy' }),
    ],
  })
}

function suspendedReason({ url }: Pick<Viewer, 'url'>, message: string) {
  const { Button } = api.DesignSystem
  const { ButtonAction } = api.UserSuspendedReason
  return new api.UserSuspendedReason({
    subject: 'Your account is limited',
    message,
    iconUrl: url(art('account-suspended')),
    helpCenterCategoryId: 407,
    isArticle: true,
    buttons: [new Button({ title: 'Contact us', style: Button.Style.Style_FILLED_PRIMARY })],
    buttonActions: [new ButtonAction({ kind: ButtonAction.Kind.Action_URL, url: url('/help/contact') })],
  })
}

function fieldsOf(viewer: Pick<Viewer, 'url'>, code: ErrorCode, message: string) {
  if (code === 'USER_SUSPENDED') return { userSuspendedReason: suspendedReason(viewer, message) }
  if (code === 'USER_AGREEMENT_CONSENT_REQUIRED') return { userAgreementConsentModal: consentModal(viewer) }
  if (code !== 'CIP_REQUIRED') return undefined
  const reason = api.CipError.CipErrorReason.CIP_REQUIRED
  return { cipError: new api.CipError({ reason, message: new api.AttributedString({ string: message }) }) }
}

/** The refusal for a code, with everything that the app needs to show it. */
export function refusalFor(viewer: Pick<Viewer, 'url'>, code: ErrorCode, message = MESSAGES[code]) {
  const text = message ?? 'That didn’t work. Please try again.'
  return new Refusal(STATUSES[code] ?? 400, code, text, fieldsOf(viewer, code, text))
}
