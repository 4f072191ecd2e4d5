/*
 * Checks the stops calculated for a sheet on a screen 800 points high, where the full height is 85
 * percent, or 680.
 */
import { expect, test } from 'vitest'
import { sheetHeights } from './sheetHeights'

const dynamicContentHeight = true

// Chrome of 60 and content of 100.4 make 160.4, rounded up to 161 so that nothing is cut off.
// Content of 900 would need 960 and is held at 680.
test.each([
  ['half the screen by default', {}, 100, [400]],
  ['its content and chrome, in whole points', { dynamicContentHeight }, 100.4, [161]],
  ['never more than the full height', { dynamicContentHeight }, 900, [680]],
  ['the full height as a second stop', { dynamicContentHeight, expandable: true }, 100, [160, 680]],
  ['one stop when the content fills it', { dynamicContentHeight, expandable: true }, 900, [680]],
  ['only the full height when expanded and fixed', { expanded: true }, 100, [680]],
  ['given points over all else', { snapPoints: ['45%', '85%'], dynamicContentHeight }, 100, [360, 680]],
])('a sheet takes %s', (_, sizing, content, heights) => {
  expect(sheetHeights(sizing, { screen: 800, free: 780, chrome: 60, content }).heights).toEqual(heights)
})

// Content and chrome need 560 but only 450 is free, so the sheet takes 450 and leaves 390 for the
// content after the chrome.
test('a sheet that fits its content stays above the keyboard', () => {
  const layout = sheetHeights({ dynamicContentHeight }, { screen: 800, free: 450, chrome: 60, content: 500 })
  expect(layout).toMatchObject({ heights: [450], maxContentHeight: 390 })
})
