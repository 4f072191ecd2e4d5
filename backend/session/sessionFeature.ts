import { randomUUID } from 'node:crypto'
import { api } from '../../src/schema/api.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { seal } from '../frame/signing.ts'
import { MINUTE, now } from '../frame/time.ts'
import { anonymousToken, refreshSession } from './sessions.ts'

export const sessionFeature: Feature = {
  tables: `
    CREATE TABLE IF NOT EXISTS sessions (
      id TEXT PRIMARY KEY, userId INTEGER NOT NULL, usedPair INTEGER NOT NULL DEFAULT 0
    );`,

  // Sessions outlive a reset, but not their users.
  seed: (db) => db.run('DELETE FROM sessions WHERE userId NOT IN (SELECT id FROM users)'),

  routes: [
    route('GET /v1/token', api.CreateTokenResponse, ({ db }) => {
      const uuid = randomUUID()
      return { uuid, token: anonymousToken(db, uuid) }
    }),

    routeWithBody('POST /v1/token', api.RefreshTokenRequest, api.RefreshTokenResponse, ({ db }, request) => ({
      token: refreshSession(db, request.refreshToken),
    })),

    route('GET /v1/token/vendaro', api.VendaroTokenResponse, ({ db, userId, sessionId }) => ({
      accessToken: seal(db, 'web', { userId, sessionId, expires: now() + 10 * MINUTE }),
    })),
  ],
}
