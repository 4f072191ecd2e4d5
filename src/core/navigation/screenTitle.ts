import { resources } from '@/locales/i18n'

const titles: Record<string, string | undefined> = resources.en.screens

export const screenTitle = (routeName: string) => titles[routeName] ?? ''
