import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { now } from '../frame/time.ts'

export const systemFeature: Feature = {
  tables: `
    CREATE TABLE events (id INTEGER PRIMARY KEY, eventId TEXT, userId INTEGER, fields JSON, created TIME);
    CREATE TABLE push_tokens (token TEXT PRIMARY KEY, userId INTEGER, platform INTEGER, sessionId TEXT);`,

  routes: [
    routeWithBody('POST /v1/track', api.TrackRequest, api.Empty, ({ db, userId }, event) => {
      db.insert('events', { eventId: event.eventId, userId, fields: event, created: now() })
      return {}
    }),

    routeWithBody('POST /v1/push/token', api.PushTokenRequest, api.PushTokenResponse, (call, request) => {
      const { db, userId, sessionId } = call
      const { pushToken, platform } = request
      if (!pushToken) throw badInput('The push token is missing.')
      db.run('INSERT OR REPLACE INTO push_tokens VALUES (?, ?, ?, ?)', pushToken, userId, platform, sessionId)
      return { userId: userId?.toString(), pushToken, platform }
    }),

    route('GET /v1/pr_redirection/get_supported_services', api.GetPRRedirectionSupportedServicesResponse, () => ({
      services: [
        new api.DebugServicesResponse.Service({ name: 'Search', headerKey: 'X-PR-Search' }),
        new api.DebugServicesResponse.Service({ name: 'Checkout', headerKey: 'X-PR-Checkout' }),
      ],
    })),

    route('GET /v1/version', api.VersionResponse, ({ url }) => ({
      version: 'local',
      branch: 'local',
      vendaroEndpoint: url('/'),
    })),
  ],
}
