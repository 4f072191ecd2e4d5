import { expect, test } from 'vitest'
import { addressOf } from './shareTargets'

const url = 'https://vendaro.example/search/?hashtag=a+b&sv=0'
const text = 'Salt & pepper? #1'

test.each([
  ['without the link', text],
  ['with the link', `${text}\n${url}`],
])('a message %s arrives whole, and the link once', (_, message) => {
  const queryOf = (action: Parameters<typeof addressOf>[0]) =>
    Object.fromEntries(new URL(addressOf(action, { url, title: 'A & B', message }) ?? '').searchParams)

  expect(queryOf('Messages')).toEqual({ body: `${text}\n${url}` })
  expect(queryOf('Email')).toEqual({ subject: 'A & B', body: `${text}\n${url}` })
  expect(queryOf('Facebook')).toEqual({ u: url })
  expect(queryOf('Twitter')).toEqual({ text, url })
})
