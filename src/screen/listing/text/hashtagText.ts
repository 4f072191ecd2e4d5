import { MAX_NUM_OF_TAGS } from '@/core/listing/listingLimits'

/** Inclusive positions. */
type QueryBoundary = { start: number; end: number }

/** Gives typed text the form "#word #word". The order of the steps matters. */
export const normalizeTags = (text: string) =>
  text
    // Parts letters from their accents, which are no word characters.
    .normalize('NFD')
    .replace(/^\s|\s{2,}/g, '')
    .replace(/[^#\w|\s]/g, '')
    .replace(/#\s|#{2,}/g, '')
    .replace(/(\w)#$/, '$1 #')
    .replace(/(^|\s)(\w)/g, '$1#$2')

export const tagsOf = (parsedTags: string) => parsedTags.replace(/\s/g, '').split('#').filter(Boolean)

const wordsOf = (text: string) => text.split(/[\s#]+/).filter(Boolean)

/**
 * Beside a full number of tags no other can be begun, and of a pasted text the first ones stay. A blank may follow the
 * last tag: without it, the letters of a further one would join it.
 */
export function limitTags(text: string, before: string) {
  const words = wordsOf(text)
  const fits = words.length < MAX_NUM_OF_TAGS || (words.length === MAX_NUM_OF_TAGS && !text.endsWith('#'))
  if (fits) return text
  return wordsOf(before).length === MAX_NUM_OF_TAGS ? before : words.slice(0, MAX_NUM_OF_TAGS).join(' ')
}

/** The word around a position, without its "#". */
export function findQueryTextBoundaries(text: string, position: number): QueryBoundary {
  const isInWord = (index: number) => index >= 0 && index < text.length && !' #'.includes(text.charAt(index))
  let [before, behind] = [position, position]
  while (isInWord(before)) before--
  while (isInWord(behind)) behind++
  return { start: before + 1, end: behind - 1 }
}

export const isValidQueryBoundary = (text: string, { start, end }: QueryBoundary) =>
  start >= 0 && start <= end && end < text.length
