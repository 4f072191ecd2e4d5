/*
 * Checks which links become app commands: both app schemes are accepted, while another host, a web
 * protocol, an unknown path or plain text gives undefined.
 */
import { expect, test } from 'vitest'
import { toAppCommand } from './appCommands'

// A photo limit that is zero, not a number or absent becomes 1, so the command always carries a
// usable limit.
test.each([
  ['vendaro://app/uploadImage?maxPhotoLimit=4', { name: 'uploadImage', maxPhotoLimit: 4 }],
  ['vendaro://app/uploadImage?maxPhotoLimit=0', { name: 'uploadImage', maxPhotoLimit: 1 }],
  ['vendaro://app/uploadImage?maxPhotoLimit=many', { name: 'uploadImage', maxPhotoLimit: 1 }],
  ['zoduraruro://app/uploadImage', { name: 'uploadImage', maxPhotoLimit: 1 }],
  ['zoduraruro://app/review', { name: 'review' }],
  ['vendaro://other/review', undefined],
  ['https://app/review', undefined],
  ['vendaro://app/sell', undefined],
  ['no link', undefined],
])('%s is the command %o', (link, command) => {
  expect(toAppCommand(link)).toEqual(command)
})
