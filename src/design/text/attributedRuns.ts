/*
 * Cuts an attributed string into runs of one look and groups neighboring runs that share a link or
 * have none. The string is cut at the edges of the ranges, so nothing changes within a run, and
 * asking which ranges cover its first position is enough. A passage's linkIndex is a place in the
 * list that linkLabelsOf returns.
 */
import type { api } from '@/schema/api'
import { fromAPIColor, fromAPITypography } from '../fromAPI'
import type { ColorKey } from '../tokens/colors'
import type { TypographyKey } from '../tokens/typographies'

type Ranged = { range?: api.AttributedString.Range | null }

/** A stretch of the text with one look. */
export type Run = { start: number; text: string; color?: ColorKey; typography?: TypographyKey; isStruck: boolean }

/** Runs that are one link together, or that lie between links. */
type Passage = { start: number; linkIndex?: number; runs: Run[] }

/**
 * A missing range counts as an empty one at 0, which covers nothing and adds no new cut.
 */
const boundsOf = ({ range }: Ranged) => (range ? [range.location, range.location + range.length] : [0, 0])

/**
 * The end is exclusive, so ranges that merely touch don't overlap.
 */
function covers(attribute: Ranged, position: number) {
  const [start = 0, end = 0] = boundsOf(attribute)
  return start <= position && position < end
}

/** Of overlapping ranges the later one wins, unless its value is unknown. */
const valueAt = <A extends Ranged, V>(attributes: A[], position: number, read: (attribute: A) => V | undefined) =>
  attributes
    .filter((attribute) => covers(attribute, position))
    .map(read)
    .findLast((value) => value !== undefined)

export function splitIntoPassages({
  string,
  foregroundColors,
  typographies,
  strikethroughs,
  links,
}: api.AttributedString) {
  const edges = [...foregroundColors, ...typographies, ...strikethroughs, ...links].flatMap(boundsOf)
  // The 0 makes the first run begin with the text, and edges at or past the end are dropped
  // because no text follows them. Sorting needs the comparison, as the default order puts 10
  // before 9. An empty string gives no passages.
  const starts = [...new Set([0, ...edges])].filter((edge) => edge < string.length).sort((a, b) => a - b)
  const passages: Passage[] = []

  for (const [index, start] of starts.entries()) {
    const run = {
      start,
      text: string.slice(start, starts[index + 1]),
      color: valueAt(foregroundColors, start, ({ color }) => fromAPIColor(color)),
      typography: valueAt(typographies, start, ({ typography }) => fromAPITypography(typography)),
      isStruck: strikethroughs.some((strikethrough) => covers(strikethrough, start)),
    }
    // The index is found by object identity, so two links with equal ranges still differ, and the
    // later one wins.
    const linkIndex = valueAt(links, start, (link) => links.indexOf(link))
    // Starts ascend, so only the last passage can go on. Comparing undefined with undefined also
    // joins runs outside links.
    const last = passages.at(-1)
    if (last && last.linkIndex === linkIndex) last.runs.push(run)
    else passages.push({ start, linkIndex, runs: [run] })
  }
  return passages
}

export type LinkLabel = [index: number, text: string]

export const linkLabelsOf = ({ string, links }: api.AttributedString) =>
  links.map((link, index): LinkLabel => [index, string.slice(...boundsOf(link))])
