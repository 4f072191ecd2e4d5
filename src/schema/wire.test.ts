/*
 * Checks the message classes of `api` against hand-written bytes, in both directions, and then the
 * rules that bytes alone don't show: presence, oneofs, enum names and lazy set-up. Protobufjs is
 * first configured to work without the package long, which the 64-bit cases depend on. The classes
 * are shared by all tests and stay set up once reached, so the last test needs a class that no
 * earlier one has touched.
 */
import protobuf from 'protobufjs/minimal.js'
import { describe, expect, test } from 'vitest'
import { api, forEachMessageClass, type Message, type MessageClass } from './api'

// As in the app's bundles, which leave the package long out.
Object.assign(protobuf.util, { Long: null })
// The library chooses its 64-bit conversions when it is configured, so this has to follow the
// change to Long.
protobuf.configure()

/**
 * Both helpers copy into a plain Uint8Array, so that a Buffer is not compared with another type.
 */
const bytesOf = (hex: string) => new Uint8Array(Buffer.from(hex.replaceAll(' ', ''), 'hex'))
const encoded = <T extends Message>(Class: MessageClass<T>, message: T) =>
  new Uint8Array(Class.encode(message).finish())

type Case = [Class: MessageClass, json: object, hex: string]

/**
 * A negative int32 is extended to 64 bits. Nine bytes carry 63 of them, and the tenth holds the
 * last one.
 */
const MINUS_ONE = 'ff ff ff ff ff ff ff ff ff 01'

// Bytes read as tag, then value: `08 00 12 01 78` is field 1 with 0, then field 2 with one byte,
// "x". The JSON has to be exactly what toJSON returns, with enum names and 64-bit values as texts,
// because it serves as both input and expected output.
test.each<Case>([
  [api.Error, {}, ''],
  [api.Error, { code: 'UNKNOWN', message: 'x' }, '08 00 12 01 78'],
  [api.Error, { code: -1 }, `08 ${MINUS_ONE}`],
  [api.Error, { unsupportedPaymentMethods: ['CARD', 'BRAINTREE_PAYPAL'] }, '32 02 01 14'],
  [api.Error, { details: { a: 'b' } }, '22 06 0a 01 61 12 01 62'],
  [api.AttributedString, { string: '' }, '0a 00'],
  [api.AttributedString.Range, { location: 3, length: 4 }, '08 03 10 04'],
  [api.ItemBrandGroup, { id: 7, brandIds: [1, 2, 300] }, '08 07 12 04 01 02 ac 02'],
  [api.DeliverAddress, { id: '7', isHome: true }, '08 07 80 01 01'],
  [api.DeliverAddress, { stateAbbreviation: 'CA' }, '7a 02 43 41'],
  [api.BillingAddress, { stateAbbreviation: 'CA' }, '6a 02 43 41'],
  [api.HomeItemListContent, { title: 'abc', itemIds: ['1', '2'] }, '0a 03 61 62 63 52 01 31 52 01 32'],
  [api.HomeImageContent, { backgroundColor: 16 }, '10 10'],
  [api.DeleteSearchConditionPinRequest, { conditionIds: ['5', '300'] }, '0a 03 05 ac 02'],
  [api.DraftItem, { id: 7, draftItemId: 'd1', type: 'USER' }, '08 07 32 02 64 31 38 01'],
  [api.ListingOpenResponse, { draftItemCount: 3, sellerTier: {} }, '08 03 12 00'],
  [api.SearchSuggestImpression, { brandIds: [-1] }, `12 0a ${MINUS_ONE}`],
  [api.CartEntry, { item: { itemId: 'abc' } }, '0a 05 0a 03 61 62 63'],
  [api.BlockResponse, { isBlocked: false }, '08 00'],
  [api.RegisterFacebookRequest, { photo: '' }, '42 00'],
  [api.PersonalAttributeGenderRequest, { attributes: { gender: 'OTHER' } }, '0a 02 08 00'],
  [api.FollowingItemsRequest, { limit: 20, useDefaultSearchCriteria: true }, '10 14 20 01'],
  [api.ChatPerson, { name: 'Al' }, '12 02 41 6c'],
  [api.Conversation, { participantLastReadTime: { 5: '300' } }, '22 05 08 05 10 ac 02'],
  [api.Participant, { user: { id: '300', name: 'a' } }, '0a 06 08 ac 02 12 01 61'],
  [api.ListConversationsRequest, { typeFilter: 'TYPE_DM' }, '08 04'],
  [api.PushTokenResponse, { userId: '42', platform: 'IOS' }, '0a 02 34 32 18 01'],
  [api.InAppNotification.Intent, { openExternalUrl: 'x' }, 'f2 01 01 78'],
  [api.GetShippingLabelRequest, { shippingClassId: 3, qrCode: true, orderId: 'o1' }, '18 03 20 01 2a 02 6f 31'],
  [api.Location, { longitide: 1, latitude: 2 }, '09 00 00 00 00 00 00 f0 3f 11 00 00 00 00 00 00 00 40'],
  [api.DataSet, { items: { a: null } }, '12 03 0a 01 61'],
  [
    api.SalesTaxRequest,
    {
      itemIds: ['x'],
      itemParameters: { x: { offerPrice: 900 } },
      deliverAddress: { id: '42' },
      addressMode: 'ADDRESS_MODE_LOOK_UP_BY_ID',
      variant: 1,
    },
    '0a 01 78 12 08 0a 01 78 12 03 18 84 07 1a 02 08 2a 20 02 28 01',
  ],
])('known bytes, case %#', (Class, json, hex) => {
  expect(encoded(Class, Class.fromObject(json))).toEqual(bytesOf(hex))
  expect(Class.decode(bytesOf(hex)).toJSON()).toEqual(json)
})

describe('decode', () => {
  // In the case of the later message, the first item holds "a" and the second is empty; the result
  // is the empty one, not a merge. The unknown fields cover wire types 0, 1, 2 and 5 before the
  // known field 1, so a wrong skip would lose isBlocked.
  test.each<[string, ...Case]>([
    ['packed and single values join', api.ItemBrandGroup, { brandIds: [1, 2, 3] }, '10 01 12 01 02 10 03'],
    ['the later value wins', api.Error, { message: 'b' }, '12 01 61 12 01 62'],
    ['the later message wins whole', api.CartEntry, { item: {} }, '0a 03 0a 01 61 0a 00'],
    ['the later member of a oneof wins', api.CartEntry, { itemGroup: {} }, '0a 00 12 00'],
    ['a map entry may lack key or value', api.Error, { details: { '': 'b', a: '' } }, '22 03 12 01 62 22 03 0a 01 61'],
    ['bad UTF-8 is replaced', api.Error, { message: 'a\ufffd' }, '12 02 61 ff'],
    [
      'unknown fields are dropped',
      api.BlockResponse,
      { isBlocked: true },
      '10 ac 02 19 00 00 00 00 00 00 00 00 22 01 78 2d 00 00 00 00 08 01',
    ],
  ])('%s', (_, Class, json, hex) => {
    expect(Class.decode(bytesOf(hex)).toJSON()).toEqual(json)
  })

  // In the enclosing-length case the buffer does hold the two bytes that the inner text claims,
  // but they lie past the item's own end. That fails only if lengths are checked against the
  // narrowed end.
  test.each<[string, MessageClass, string]>([
    ['an end inside a value', api.Error, '08 80'],
    ['an end inside a 64-bit value', api.DeliverAddress, '08 80 80'],
    ['a length past the end', api.CartEntry, '0a 05 0a 01'],
    ['a value past the enclosing length', api.CartEntry, '0a 02 0a 02 12 00'],
    ['a value past its packed run', api.ItemBrandGroup, '12 01 80 08 01'],
    ['wire type 7', api.Empty, '0f'],
  ])('fails on %s', (_, Class, hex) => {
    expect(() => Class.decode(bytesOf(hex))).toThrow()
  })

  test('reads a given length and leaves the reader ready for more', () => {
    const reader = protobuf.Reader.create(bytesOf('12 01 61 12 01 62'))
    // The first call may use 3 of the 6 bytes. If it left the end there, the second would find
    // nothing and read "" instead of "b".
    expect([api.Error.decode(reader, 3).message, api.Error.decode(reader).message]).toEqual(['a', 'b'])
  })

  test('copies bytes out of the input', () => {
    const input = Buffer.from(bytesOf('0a 01 07'))
    const { data } = api.PhotoUploadRequest.decode(input)
    // A view into the input would now show 0. The strict comparison also rejects a Buffer in place
    // of a Uint8Array.
    input.fill(0)
    expect(data).toStrictEqual(Uint8Array.of(7))
  })
})

// The values sit at the borders: 2 ** 49 is the first to need an eighth varint byte, 2n ** 53n the
// first positive value to become a bigint, and -(2n ** 63n) the lowest signed one.
test.each([0, -1, 2 ** 49, Number.MAX_SAFE_INTEGER, -Number.MAX_SAFE_INTEGER, 2n ** 53n, -(2n ** 63n)])(
  'the 64-bit value %s keeps its value and its type',
  (id) => {
    // The id goes in as text, and toBe tells 1 from 1n, so the type is checked along with the
    // value.
    expect(api.Coupon.decode(encoded(api.Coupon, api.Coupon.fromObject({ id: String(id) }))).id).toBe(id)
  },
)

test('the key __proto__ changes no prototype', () => {
  // JSON.parse creates an own property of this name, whereas an object literal would set the
  // prototype.
  const hostile = JSON.parse('{"__proto__": {"name": "x"}}')
  // An entry of 13 bytes: a 9-byte key spelling `__proto__`, with 2 bytes before it, and an empty
  // message of 2 bytes.
  const fromWire = api.DataSet.decode(bytesOf('12 0d 0a 09 5f 5f 70 72 6f 74 6f 5f 5f 12 00'))
  expect(new api.Item(hostile)).toBeInstanceOf(api.Item)
  expect(Object.getPrototypeOf(api.DataSet.fromObject({ items: hostile }).items)).toBe(Object.prototype)
  expect(Object.getPrototypeOf(fromWire.items)).toBe(Object.prototype)
})

test('an instance owns its lists and maps and the given fields, and reads the rest as zero', () => {
  const error = new api.Error({ message: '', exception: null })
  // The spread copies own properties only, so the null given for `exception` shows up as absent,
  // while the empty message text is kept.
  expect({ ...error }).toEqual({ message: '', details: {}, unsupportedPaymentMethods: [] })
  expect([error.code, error.exception, error.cipError]).toEqual([0, '', null])
  expect(error.details).not.toBe(new api.Error().details)
})

test('a oneof holds one member at most', () => {
  const parent = new api.Parent({ messageId: 'a' })
  // Zero counts as a choice: the assignment removes messageId, and the field is written as `08
  // 00`.
  parent.chatTopicId = 0
  expect([parent.type, parent.messageId, encoded(api.Parent, parent)]).toEqual(['chatTopicId', '', bytesOf('08 00')])
  // Writing the selector only deletes the other members. It gives messageId no value, so nothing
  // is left.
  parent.type = 'messageId'
  expect([parent.type, parent.toJSON()]).toEqual([undefined, {}])
})

test('an enum lists only its names, and still knows the name of a number', () => {
  const { Kind } = api.DesignSystem.LabelChip
  // The names by number are not enumerable, which keeps them out of the keys.
  expect(Object.keys(Kind)).toEqual(['Kind_UNKNOWN', 'Kind_EMPHASIS', 'Kind_GENERAL'])
  expect([Kind[1], Kind[9]]).toEqual(['Kind_EMPHASIS', undefined])
})

test('top-level classes are visited when they are first used, and not before', () => {
  const visited = new Set<MessageClass>()
  forEachMessageClass((Class) => visited.add(Class))
  expect(visited).toContain(api.Error)
  const before = visited.size

  // Taking the property runs its getter, which sets the class up and calls the visitor.
  const { TrackRequest } = api
  expect(new TrackRequest().toJSON()).toEqual({})
  expect(visited).toContain(TrackRequest)
  // One more, not several: the types of its fields are not set up along with it.
  expect(visited.size).toBe(before + 1)
  // Range was used by the first cases, but nested classes are not reported to visitors.
  expect(visited).not.toContain(api.AttributedString.Range)
})
