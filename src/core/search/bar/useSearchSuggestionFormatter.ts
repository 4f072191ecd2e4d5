import { t } from '@/locales/i18n'
import { escapeRegExp } from '@/util/text'
import { isHashtagKeyword } from '../criteria'

/** Puts "<query>" tags around each place where the suggestion repeats what was typed. */
export function toStyledSuggestion(suggestion: string | undefined, query: string, isHashtag = false) {
  if (suggestion === undefined) return t('search:no-keyword-specified')
  const text = isHashtag ? `#${suggestion}` : suggestion
  const typed = isHashtagKeyword(query) ? query.slice(1) : query
  if (!suggestion || !typed) return text
  return text.replace(new RegExp(escapeRegExp(typed), 'gi'), '<query>$&</query>')
}

/** Cuts at the tags instead of parsing markup: the rest of the text is the backend's. */
export const splitStyledSuggestion = (styled: string) =>
  styled.split(/<\/?query>/).map((text, position) => ({ text, position, isTyped: position % 2 === 1 }))

const formatter = { toStyledSuggestion }

export const useSearchSuggestionFormatter = () => formatter
