import type { UnknownAction } from '@reduxjs/toolkit'
import { expect, test } from 'vitest'
import { api } from '@/schema/api'
import { uploadAuthenticationPhoto } from './itemAuthenticationOperations'
import { deletePhoto, itemAuthenticationSlice, setPhotoIsUploading, submitted } from './itemAuthenticationSlice'

const first = { itemId: 'bag', photoTypeId: '1' }
const argOf = (uri: string) => ({ ...first, uri })
const shutter = setPhotoIsUploading(first)
const sent = (uri: string) => uploadAuthenticationPhoto.pending(uri, argOf(uri))
const stored = (uri: string) =>
  uploadAuthenticationPhoto.fulfilled(new api.PhotoUploadResponse({ id: `${uri} id` }), uri, argOf(uri))
const failed = (uri: string) => uploadAuthenticationPhoto.rejected(null, uri, argOf(uri))
const retake = [deletePhoto(first), shutter, sent('second'), stored('second')]

test.each<[string, UnknownAction[], string | undefined]>([
  ['gives the photo its id', [sent('first'), stored('first')], 'first id'],
  ['does not bring a deleted photo back', [sent('first'), deletePhoto(first), stored('first')], undefined],
  ['does not replace a retake', [sent('first'), ...retake, stored('first')], 'second id'],
  ['that fails does not remove a retake', [sent('first'), ...retake, failed('first')], 'second id'],
  ['does not outlast the submission', [sent('first'), submitted(first), stored('first')], undefined],
])('an upload %s', (_, actions, id) => {
  const state = [shutter, ...actions].reduce(itemAuthenticationSlice.reducer, itemAuthenticationSlice.getInitialState())
  expect(state['item bag']?.photos[first.photoTypeId]?.id).toBe(id)
})
