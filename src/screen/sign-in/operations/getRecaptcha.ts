import { Platform } from 'react-native'
import { buildSettings } from '@/platform/buildSettings'
import { type RecaptchaAction, recaptcha } from '@/platform/recaptcha'
import { withTimeout } from '@/util/withTimeout'

const TIMEOUT_MS = 10_000

/** Never fails: without a token the request goes out all the same, and the backend decides. */
export async function getRecaptcha(action: RecaptchaAction) {
  const siteKey = buildSettings[Platform.OS === 'android' ? 'RECAPTCHA_SITE_KEY_ANDROID' : 'RECAPTCHA_SITE_KEY_IOS']
  try {
    return (await withTimeout(recaptcha.execute({ siteKey, action }), TIMEOUT_MS)).recaptchaToken
  } catch {
    return undefined
  }
}
