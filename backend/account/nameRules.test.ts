/*
 * Checks which display names pass for our own team's, and which names a mail may greet.
 */
import { expect, test } from 'vitest'
import { nameFaultOf, plainNameOf } from './nameRules.ts'

test.each([
  'Team Vendaro',
  'v.e.n.d.a.r.o',
  'V3ND4R0 Help',
  'Véndarö',
  'Vеndаrо',
  'ΑVΕΝDΑRΟ',
  '𝕍𝕖𝕟𝕕𝕒𝕣𝕠',
  'ven\u200bdaro',
  'Ven Daro Support',
  'TeamVen Daro',
])('nobody calls himself "%s"', (name) => expect(nameFaultOf(name)).toMatch(/our own team/))

// "Steven Da Rosa" contains "ven da ro", but with letters on both sides, so neither end falls on
// the edge of a word.
test.each(['Brenda Rose', 'Steven Da Rosa', 'Sven Darocha', 'Vendela', 'Sandro V.', 'Вера', '美咲さん'])(
  '"%s" is a name like any other',
  (name) => expect(nameFaultOf(name)).toBeUndefined(),
)

test.each([
  ['Anne-Marie O’Neil', 'Anne-Marie O’Neil'],
  ['Win $500 now', undefined],
  ['evil.example', undefined],
  ['', undefined],
])('a mail greets "%s" as %s', (name, greeted) => expect(plainNameOf(name)).toBe(greeted))
