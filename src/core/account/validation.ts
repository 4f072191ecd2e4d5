import { t } from '@/locales/i18n'

const PASSWORD_LENGTH = { min: 6, max: 128 }
const DISPLAY_NAME_LENGTH = { min: 3, max: 20 }

const fits = ({ length }: string, { min, max }: { min: number; max: number }) => length >= min && length <= max

export const validatePassword = (text: string) =>
  fits(text, PASSWORD_LENGTH) ? undefined : t('validation:password-length-error', PASSWORD_LENGTH)

export const validateUsername = (text: string) =>
  fits(text.trim(), DISPLAY_NAME_LENGTH) ? undefined : t('validation:display-name-length-error')

export const validatePhoneNumber = (text: string) =>
  /^1?[2-9]\d{9}$/.test(text.replace(/\D/g, '')) ? undefined : t('validation:phone-number-error')

const passwordValidation = { validate: validatePassword }
const usernameValidation = { validate: validateUsername }
const phoneNumberValidation = { validate: validatePhoneNumber }

export const usePasswordValidate = () => passwordValidation
export const useUsernameValidate = () => usernameValidation
export const usePhoneNumberValidate = () => phoneNumberValidation

/** Tells a code that went to a phone from one that went to an e-mail address. */
export const isMaskedPhoneNumber = (destination: string | undefined) =>
  /\(\*{3}\)\s\*{3}-\d{4}$/.test(destination ?? '')
