export const MAX_COMMENT_LENGTH = 200
const MAX_HASHTAG_LENGTH = 24
const KEPT_LINE_BREAKS = 3

const toHashtag = (token: string) => `#${token.toLowerCase().replace(/\W/g, '').slice(0, MAX_HASHTAG_LENGTH)}`

/** A price or a number after "#" is no hashtag: it has no letter that one could hold. */
export const sanitizeHashtags = (text: string) =>
  text.replace(/#\S+/g, (token) => (/[a-z]/i.test(token) ? toHashtag(token) : token))

export function removeExtraLineBreaks(text: string) {
  const lines = text.split('\n')
  if (lines.length <= KEPT_LINE_BREAKS) return text
  return [...lines.slice(0, KEPT_LINE_BREAKS), lines.slice(KEPT_LINE_BREAKS).join(' ')].join('\n')
}
