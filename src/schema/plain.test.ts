/*
 * Pins down how message classes convert to and from plain objects: which odd inputs are accepted,
 * which are refused, and what the output options add. Most cases go through `fromObject` and back
 * through `toObject`, so an unset field shows as a missing key. The last test covers plain records
 * placed inside an instance without conversion.
 */
import { describe, expect, test } from 'vitest'
import { api, type MessageClass } from './api'

describe('fromObject', () => {
  // Each row holds a class, the input and what is left after the round trip. Numbers are cut or
  // wrapped to their field: '7.9' gives 7, and -1 gives 2 ** 32 - 1 in an unsigned one. Booleans
  // go by truthiness, so the text 'false' is true. An enum keeps an unknown number but drops an
  // unknown name, and 'constructor' must not be found on a prototype. Halves of a 64-bit value are
  // joined as high * 2 ** 32 + low, so 1 and 1 give 4294967297.
  test.each<[MessageClass, unknown, object]>([
    [api.Item, null, {}],
    [api.Empty, 5, {}],
    [api.Item, { id: 12, price: '7.9', likes: 'many', name: null }, { id: '12', price: 7, likes: 0 }],
    [api.BlockResponse, { isBlocked: 'false' }, { isBlocked: true }],
    [api.AttributedString.Range, { location: -1 }, { location: 2 ** 32 - 1 }],
    [api.LoginFailure, { reason: 'PASSWORD_UPDATE_REQUIRED' }, { reason: 1 }],
    [api.LoginFailure, { reason: 7 }, { reason: 7 }],
    [api.LoginFailure, { reason: '1' }, {}],
    [api.LoginFailure, { reason: 'constructor' }, {}],
    [api.Error, { unsupportedPaymentMethods: [1, 'CASH', 99] }, { unsupportedPaymentMethods: [1, 0, 99] }],
    [api.Error, { unsupportedPaymentMethods: '', details: 0 }, {}],
    [api.Coupon, { id: { low: 1, high: 1 }, expire: 12n, created: '1.5' }, { id: 2 ** 32 + 1, expire: 12, created: 0 }],
    [api.BillsRequest, { amountClaimed: 1000.5 }, { amountClaimed: 1000 }],
    [
      api.ChatMessage,
      { id: { low: -1, high: -1 }, created: { low: -1, high: -1 } },
      { id: 2n ** 64n - 1n, created: -1 },
    ],
    [api.PhotoUploadRequest, { data: 'AP8=' }, { data: Uint8Array.of(0, 255) }],
    [api.PhotoUploadRequest, { data: 'no base64!' }, {}],
    [api.PhotoUploadRequest, { data: 'A' }, {}],
  ])('converts case %#', (Class, plain, held) => {
    // A field that was set to zero stays in the result, as `likes: 0` does, while a field that was
    // never set is absent.
    expect(Class.toObject(Class.fromObject(plain))).toEqual(held)
  })

  // The text names the class that holds the bad field, so a wrong `openURL` inside a button is
  // reported under `CallToAction.Action`.
  test.each<[MessageClass, object, string]>([
    [api.UserAgreementConsentModal, { links: 'x' }, '.api.UserAgreementConsentModal.links: array expected'],
    [api.AttributedString, { links: [1] }, '.api.AttributedString.links: object expected'],
    [api.DataSet, { items: 'x' }, '.api.DataSet.items: object expected'],
    [api.DataSet, { users: { a: 1 } }, '.api.DataSet.users: object expected'],
    [api.CallToAction.Button, { action: { openURL: 1 } }, '.api.CallToAction.Action.openURL: object expected'],
  ])('refuses case %#', (Class, plain, text) => {
    // An error object makes `toThrow` compare the whole message, where a string would accept any
    // message that contains it.
    expect(() => Class.fromObject(plain)).toThrow(new TypeError(text))
  })

  test('takes instances as they are', () => {
    const item = new api.Item()
    // `toBe` checks identity: the item is shared and not copied, so a later change to it shows in
    // the set as well.
    expect(api.DataSet.fromObject({ items: { a: item } }).items.a).toBe(item)
  })
})

describe('toObject', () => {
  test('adds zero values only when asked, in the form that the other options name', () => {
    const error = new api.Error({ message: 'x' })
    expect(api.Error.toObject(error)).toEqual({ message: 'x' })
    expect(api.Error.toObject(error, { arrays: true })).toEqual({ message: 'x', unsupportedPaymentMethods: [] })
    expect(api.Error.toObject(error, { objects: true })).toEqual({ message: 'x', details: {} })
    // `defaults` covers lists and objects too, and `enums: String` applies to the added values, so
    // the unset code reads 'UNKNOWN'.
    expect(api.Error.toObject(error, { defaults: true, enums: String })).toMatchObject({
      code: 'UNKNOWN',
      exception: '',
      cipError: null,
      details: {},
      unsupportedPaymentMethods: [],
    })
    // The added zero follows `longs` as well and becomes the text '0'.
    expect(api.Coupon.toObject(new api.Coupon(), { defaults: true, longs: String }).id).toBe('0')
  })

  test('gives a oneof no zero values, and its selector when asked', () => {
    const parent = new api.Parent({ messageId: 'a' })
    // Zero values for the other members would look as if several of them were set at once.
    expect(api.Parent.toObject(parent, { defaults: true })).toEqual({ messageId: 'a' })
    // `type` is no field of its own: it holds the name of the member that is set.
    expect(api.Parent.toObject(parent, { oneofs: true })).toEqual({ messageId: 'a', type: 'messageId' })
  })

  test('gives bytes as lists and large values as numbers when asked', () => {
    const photo = new api.PhotoUploadRequest({ data: Uint8Array.of(0, 255) })
    expect(api.PhotoUploadRequest.toObject(photo, { bytes: Array })).toEqual({ data: [0, 255] })
    // 2 ** 60 lies beyond the safe integers, but a power of two is exact as a number, so nothing
    // is lost here.
    expect(api.Coupon.toObject(api.Coupon.fromObject({ id: 2n ** 60n }), { longs: Number })).toEqual({ id: 2 ** 60 })
  })
})

test('a nested plain record without its lists is written and converted like an instance', () => {
  // The inner record is no `Item` and lacks the lists that an instance would have, so writing and
  // converting must cope with their absence.
  const set = Object.assign(new api.DataSet(), { items: { a: { price: 0 } } })
  expect(set.toJSON()).toEqual({ items: { a: { price: 0 } } })
  // The price of 0 has to survive the bytes: it was set, so it is written and not skipped as a
  // default.
  expect(api.DataSet.decode(api.DataSet.encode(set).finish()).toJSON()).toEqual(set.toJSON())
})
