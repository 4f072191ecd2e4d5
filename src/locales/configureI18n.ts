import { initReactI18next } from 'react-i18next'
import { getI18n } from './i18n'

/** Hands the texts to `useTranslation()`. */
export const configureI18n = () => initReactI18next.init(getI18n())
