import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn('recaptcha')

export type RecaptchaAction = 'login' | 'sign_up' | 'password_reset'

export const recaptcha = {
  execute: (given: { siteKey: string; action: RecaptchaAction }) =>
    standIn.ask('execute', given, { succeed: () => ({ recaptchaToken: `sim.recaptcha.${given.action}` }) }),
}
