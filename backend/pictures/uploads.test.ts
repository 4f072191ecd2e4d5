import { expect, test } from 'vitest'
import { createBackend } from '../frame/backend.ts'
import { findUpload, storeUpload, uploadsFeature } from './uploads.ts'

test('only pictures up to 10 MB are stored, the same one once', () => {
  const { db } = createBackend([uploadsFeature], ':memory:')
  const jpeg = (length: number) => Buffer.concat([Buffer.from('ffd8ffe0', 'hex')], length)
  const id = storeUpload(db, 1, jpeg(100))
  expect([storeUpload(db, 1, jpeg(100)), findUpload(db, id)?.type]).toEqual([id, 'image/jpeg'])
  expect(() => storeUpload(db, 1, jpeg(10 * 1024 * 1024 + 1))).toThrow(/10 MB/)
  expect(() => storeUpload(db, 1, Buffer.from('<svg onload="steal()"/>'))).toThrow(/isn’t a photo/)
})
