import { t } from '@/locales/i18n'
import { INVITEE_COUPON_VALUE } from './referralConstants'

/** The sentence that ends a shared message; nothing while the user's code isn't known. */
export const inviteText = (ivCode?: string) =>
  ivCode ? t('invite:share-text', { inviteeCouponValue: INVITEE_COUPON_VALUE, ivCode }) : ''
