import { getCalendars, getLocales } from 'expo-localization'

export const readLocalization = () => ({
  locale: getLocales()[0].languageTag,
  timezone: getCalendars()[0].timeZone ?? 'UTC',
})
