import { expect, test } from 'vitest'
import { VENDARO_HOSTS } from '@/core/web/hosts'
import { api } from '@/schema/api'
import { withSafeLinks } from './commentRules'

const [host] = VENDARO_HOSTS

test.each([
  ['#lamps', true],
  [`https://${host}/item/m1`, true],
  ['vendaro://app/item/m1', true],
  [`https://${host}.example.com/`, false],
  [`https://${host}@example.com/`, false],
  [`javascript://${host}/%0Aalert(1)`, false],
])('%s stays a link: %s', (url, staysLink) => {
  const links = [{ url, range: { location: 4, length: url.length } }]
  const body = withSafeLinks(api.AttributedString.fromObject({ string: `See ${url}`, links }))
  expect(body).toMatchObject({ string: `See ${url}`, links: staysLink ? links : [] })
})
