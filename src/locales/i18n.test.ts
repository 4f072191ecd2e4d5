import { useTranslation } from 'react-i18next'
import { afterAll, expect, test, vi } from 'vitest'
import { type LogEntry, setLogReporter } from '@/util/logger'
import { t } from './i18n'

// The phones' engine has no plural rules.
vi.stubGlobal('Intl', Object.create(Intl, { PluralRules: { value: undefined } }))
afterAll(() => vi.unstubAllGlobals())

test.each([
  [0, '0 comments'],
  [1, '1 comment'],
  [2, '2 comments'],
])('a count of %i reads "%s" without the engine’s plural rules', (count, text) => {
  expect(t('public-comments:count-comments', { count })).toBe(text)
})

test('values are inserted as they are', () => {
  expect(t('public-profile:reviews-count', { count: 2 })).toBe('2 reviews')
  expect(t('public-profile:labels.bundle-banner', { count: 1, sellerName: 'A & <B>' })).toContain('from A & <B> in')
})

test('a value that is missing is logged and left empty', () => {
  const entries: LogEntry[] = []
  setLogReporter((entry) => entries.push(entry))
  // @ts-expect-error the seller's name is missing
  expect(t('public-profile:labels.bundle-banner', { count: 1 })).toBe('You have 1 item from  in your cart')
  expect(entries[0]?.message).toContain('Missing interpolation value {{sellerName}} for ')
})

export function useTextsTheCompilerRefuses() {
  const { t } = useTranslation()
  t('common:ok')
  t('public-comments:count-comments', { count: 1 })
  // @ts-expect-error no such text
  t('common:no-such-text')
  // @ts-expect-error no such text, whatever the fallback
  t('common:no-such-text', { defaultValue: 'x' })
  // @ts-expect-error no values
  t('public-comments:count-comments')
  // @ts-expect-error only a number chooses a plural form
  t('public-comments:count-comments', { count: '1' })
}
