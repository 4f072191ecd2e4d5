import i18next, { type InitOptions } from 'i18next'
import { initReactI18next } from 'react-i18next'
import { Logger } from '@/util/logger'
import { en, type Placeholders, type PlainKey, type PluralKey } from './generated/texts'

/** The key of a text that needs no values. */
export type TextKey = PlainKey
/** The key of a text with placeholders or plural forms. */
type TemplateKey = keyof Placeholders

type SpareValues = { [name: string]: unknown }
type TextValues<Key extends TextKey | TemplateKey> = SpareValues &
  Record<Placeholders[Key & TemplateKey], string | number> &
  ([Key & PluralKey] extends [never] ? unknown : { count: number })

export interface Translate {
  (key: TextKey): string
  <Key extends TextKey | TemplateKey>(key: Key, values: TextValues<Key>): string
}

// The library's own signatures get no keys to accept, which leaves ours: they are stricter and far quicker to check.
declare module 'i18next' {
  interface CustomTypeOptions {
    resources: { translation: Record<never, string> }
    strictKeyChecks: true
  }
  interface TFunction extends Translate {}
}

export const resources = { en }

const i18nConfig: InitOptions = {
  resources,
  lng: 'en',
  fallbackLng: 'en',
  initAsync: false,
  interpolation: { escapeValue: false },
  missingInterpolationHandler(text: string, value: string[]) {
    Logger.warn(`Missing interpolation value ${value[0]} for ${text}`, { text, value })
    return ''
  },
}

export function configureI18n() {
  if (!i18next.isInitialized) i18next.use(initReactI18next).init(i18nConfig)
}

/** For code outside components; components take `t` from `useTranslation()`. */
export const t: Translate = (key: TextKey | TemplateKey, values?: SpareValues) => {
  configureI18n()
  return Reflect.apply(i18next.t, i18next, [key, values])
}
