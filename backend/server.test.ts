import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { api } from '../src/schema/api.ts'
import { createControlClient } from './control/controlClient.ts'
import { startBackend } from './server.ts'
import { withBackend } from './testing.ts'

const backend = withBackend()

test('reads and writes JSON and protobuf, each by its own header', async () => {
  const request = { pushToken: 'abc', platform: api.Platform.IOS }
  const post = (contentType: string, accept: string, body: BodyInit) =>
    fetch(`${backend.origin}/v1/push/token`, { method: 'POST', headers: { 'Content-Type': contentType, accept }, body })

  const binary = await post('application/json', 'application/protobuf', JSON.stringify(request))
  expect(api.PushTokenResponse.decode(new Uint8Array(await binary.arrayBuffer()))).toMatchObject(request)

  const bytes = new Uint8Array(api.PushTokenRequest.encode(new api.PushTokenRequest(request)).finish())
  const json = await post('application/protobuf', 'application/json', bytes)
  expect(await json.json()).toEqual({ pushToken: 'abc', platform: 'IOS' })
  expect((await post('application/protobuf', '', bytes.slice(0, 3))).status).toBe(400)
})

test.each([
  ['GET /v1/nothing/here', 404, 'NOT_FOUND'],
  ['GET /v1/profile', 401, 'UNKNOWN'],
  ['GET /v1/item/m1', 404, 'NOT_FOUND'],
  // An encoded slash stays inside its segment.
  ['GET /v1/item/m10000000001%2Flike', 404, 'NOT_FOUND'],
])('%s is refused with %i', async (signature, status, code) => {
  expect(await backend.refusal(signature)).toMatchObject({ status, code, message: expect.stringMatching(/\w/) })
})

test('lets a page of another origin call the API but press no control', async () => {
  const ask = async (path: string) => {
    const headers = { 'Access-Control-Request-Method': 'POST', 'Access-Control-Request-Headers': 'authorization' }
    return (await fetch(backend.origin + path, { method: 'OPTIONS', headers })).headers
  }
  expect((await ask('/v1/track')).get('Access-Control-Allow-Headers')).toBe('authorization')
  expect((await ask('/dev/reset')).get('Access-Control-Allow-Origin')).toBeNull()
  const headers = { 'Content-Type': 'text/plain; application/json' }
  expect((await fetch(`${backend.origin}/dev/reset`, { method: 'POST', headers, body: '{}' })).status).toBe(400)
  expect((await fetch(`${backend.origin}/dev/`)).headers.get('X-Frame-Options')).toBe('DENY')
})

test('sends the master data by rising id, and only to those who lack it', async () => {
  const { masterSet } = await backend.call('GET /v1/master?since=0', api.MasterResponse)
  for (const list of Object.values({ ...masterSet }).filter(Array.isArray)) {
    const ids = list.map(({ id, handlingType }) => id ?? handlingType)
    expect(ids.length).toBeGreaterThan(0)
    expect(ids).toEqual([...new Set(ids)].sort((a, b) => a - b))
  }
  expect((await backend.call(`GET /v1/master?since=${masterSet?.generated}`, api.MasterResponse)).masterSet).toBeNull()
})

test('serves every kind of picture that an answer names, and no other file', async () => {
  const [item] = await backend.control.findItems({ keyword: 'handbag' })
  const { token } = await backend.control.signIn('ana@example.com')
  const { user, badges } = await backend.call('GET /v1/profile', api.GetProfileResponse, { token })
  const { dataSet } = await backend.call(`GET /v1/item/${item?.id}`, api.ItemsResponse)
  const photoUrls = dataSet?.itemDetails[item?.id ?? '']?.photoUrls ?? ['']
  for (const url of [user?.photoUrl, badges[0]?.imageUrl, ...photoUrls]) {
    expect((await (await fetch(`${url}?w=200&fmt=webp`)).text()).slice(0, 20), url).toContain('WEBP')
  }
  expect((await fetch(`${backend.origin}/img/art/..%2F..%2Fmain.webp`)).status).toBe(404)
})

test('has a page for any address of the web site, without running what the address holds', async () => {
  const page = await (await fetch(`${backend.origin}/help/article/%3Cscript%3E`)).text()
  expect(page).toContain('Help center')
  expect(page).not.toContain('<script>')
})

test('keeps data and sessions over a restart', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'backend-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const databasePath = join(folder, 'data.sqlite')
  const first = await startBackend({ databasePath })
  const { token } = await createControlClient(first.origin).signIn('ana@example.com')
  const { id } = await createControlClient(first.origin).listItem({ seller: 'ben@example.com', name: 'Red boots' })
  await first.close()

  const second = await startBackend({ databasePath })
  const { status } = await fetch(`${second.origin}/v1/item/${id}/like`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${token.accessToken}` },
  })
  await second.close()
  expect(status).toBe(200)
})
