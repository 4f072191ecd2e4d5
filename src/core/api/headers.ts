/*
 * Builds the headers that a request to the backend starts from, out of the app state and two facts
 * about the device. The carrier and the fingerprint come from probes created once for the module
 * and shared by all calls, while the rest is read from the state passed in. Missing values are
 * dropped at the end, so an optional header needs no condition of its own.
 */
import { Platform } from 'react-native'
import type { AppState } from '@/core/store/types'
import { getCarrierNameAsync } from '@/platform/carrier'
import { FraudForce } from '@/platform/fraudForce'
import { createDeviceProbe } from './deviceProbe'
import { makeUserAgentSelector, toHeaderText } from './userAgent'

const selectUserAgent = makeUserAgentSelector()
const probeCarrier = createDeviceProbe('X-Carrier', getCarrierNameAsync)
const probeFingerprint = createDeviceProbe('X-Web-Device-Info', FraudForce.blackbox)

const mediaType = (isJSON: boolean) => (isJSON ? 'application/json' : 'application/protobuf')

export async function createDefaultHeaders(state: AppState): Promise<Record<string, string>> {
  const { auth, debug } = state
  // Both probes run side by side, so the wait is that of the slower one and not the sum.
  const [carrier, fingerprint] = await Promise.all([probeCarrier(), probeFingerprint()])
  // The keys of microservices are header names. Because the pairs are spread into the middle of
  // headers, one of them replaces an entry of the same spelling above it and yields to one below
  // it.
  const redirects = Object.entries(debug.microservices).map(([header, { prNumber }]) => [header, prNumber])

  const headers: Record<string, string | undefined> = {
    // A browser sends its own and lets nobody replace it.
    'User-Agent': Platform.OS === 'web' ? undefined : selectUserAgent(state),
    'X-Session': String(auth.session),
    Authorization: auth.token && `Bearer ${auth.token.accessToken}`,
    'X-Vendaro-PR': debug.lorvexApiPrNumber,
    'X-Vendaro-Endpoint': debug.vendaroApiPrNumber && `pr${debug.vendaroApiPrNumber}`,
    'X-Forwarded-For': debug.ipAddress,
    'X-Carrier': carrier,
    ...Object.fromEntries(redirects),
    'X-Web-Device-Info': fingerprint,
    Accept: mediaType(debug.useJSONForAcceptHeader),
    'X-Vendaro-Client-Json': debug.useJSONForAcceptHeader ? '1' : undefined,
    'Content-Type': mediaType(debug.useJSONForContentTypeHeader),
  }
  // An undefined value becomes an empty string, and the filter then removes it. It runs after
  // toHeaderText so that it judges the text that would really be sent. Without a token, for
  // example, there is no Authorization header at all.
  return Object.fromEntries(
    Object.entries(headers)
      .map(([name, value = '']) => [name, toHeaderText(value)])
      .filter(([, value]) => value),
  )
}
