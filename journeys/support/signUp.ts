/*
 * Takes an applicant from the sign-up form through the check of the phone number. The codes are
 * read from the backend's outbox, which stands in for the phone. The form has to be filled before
 * the number is verified.
 */
import { expect } from 'vitest'
import type { App } from './app.ts'
import { button } from './find.ts'
import { field } from './signIn.ts'

export const APPLICANT = { email: 'mia@example.com', name: 'Mia Lopez', password: 'plum-Tree-42!', phone: '6285550142' }

/** The codes that went to a phone number, oldest first, once there are that many. */
export async function sentCodes({ control }: App, phone: string, count = 1) {
  // The count has to match exactly: one code too many fails the poll just as one too few does.
  await expect.poll(() => control.outbox(phone), { timeout: 20_000 }).toHaveLength(count)
  return (await control.outbox(phone)).map(({ code }) => code ?? '')
}

/**
 * A code that is sure to be wrong: "000000", or "111111" where "000000" is the right one.
 */
export const otherThan = (code = '') => (code === '000000' ? '111111' : '000000')

export async function submitCode(app: App, code = '') {
  await field(app, 'Verification code').fill(code)
  await field(app, 'Verification code').press('Enter')
}

export async function fillSignUpForm(app: App, email = APPLICANT.email) {
  await field(app, 'Email address').fill(email)
  await field(app, 'Display name').fill(APPLICANT.name)
  await field(app, 'Password').fill(APPLICANT.password)
}

/** From the filled form to the consent. */
export async function verifyApplicantsPhone(app: App) {
  await button(app, 'Next').click()
  await field(app, 'Mobile number').fill(APPLICANT.phone)
  await field(app, 'Mobile number').press('Enter')
  // Expects a single code, so this number must not have been sent one before on the same backend.
  const [code] = await sentCodes(app, APPLICANT.phone)
  await submitCode(app, code)
}
