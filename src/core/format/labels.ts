import { t } from '@/locales/i18n'

/** Hides all but the last four characters of an account number. */
export const stringMasker = (text: string | null | undefined) => text?.slice(-4).padStart(text.length, '*') ?? ''

const truncateString = (text: string, maxLength: number) =>
  text.length > maxLength ? text.slice(0, maxLength) + t('common:ellipsis') : text

export const useTruncateString = () => truncateString
