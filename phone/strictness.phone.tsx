// The other tests can fail: each of these runs in a browser and would break on a phone.
import { expect, test } from '@jest/globals'
import { render } from '@testing-library/react-native'
import type { ReactNode } from 'react'
import { Pressable, Text, View } from 'react-native'
import { Boundary } from '@/core/ui/Boundary'
import { takeFaults } from './support/faults'

const CASES: [string, () => ReactNode, RegExp][] = [
  ['raw text in a View', () => <View>Sold</View>, /Text strings must be rendered within/],
  ['document', () => <Text>{document.title}</Text>, /document is not defined/],
  ['a fixed position', () => <View style={{ position: 'fixed' as 'absolute' }} />, /position: fixed/],
  ['an element of the page', () => <div />, /<div>/],
  [
    'a checkbox that acts by what surrounds it',
    () => <View accessible role="checkbox" />,
    /a checkbox that does nothing/,
  ],
  [
    'a button inside a button',
    () => (
      <Pressable role="button">
        <Pressable role="button" />
      </Pressable>
    ),
    /a button inside another element/,
  ],
  ['toSorted', () => <Text>{[2, 1].toSorted()}</Text>, /toSorted is not a function/],
  ['a name that only the web twin exports', () => require('./support/twin').onlyInBrowser(), /is not a function/],
]

test.each(CASES)('%s is a fault, also behind a boundary', async (_, Part, fault) => {
  await render(
    <Boundary>
      <Part />
    </Boundary>,
  )
  expect(takeFaults().join('\n')).toMatch(fault)
})
