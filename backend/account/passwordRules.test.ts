/*
 * Checks that a password of nine characters and two kinds is advised to add just the two kinds it
 * lacks.
 */
import { expect, test } from 'vitest'
import { strengthOf } from './passwordRules.ts'

test.each([
  ['plumtree1', 'Add a symbol or an uppercase letter to make it stronger.'],
  ['plum-tree', 'Add a number or an uppercase letter to make it stronger.'],
  ['Plumtrees', 'Add a number or a symbol to make it stronger.'],
])('%s is told to add only what it lacks', (password, advice) => {
  expect(strengthOf(password, []).suggestion).toBe(advice)
})
