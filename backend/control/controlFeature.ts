import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { control, type Feature } from '../frame/routing.ts'
import { readSetting, writeSetting } from '../frame/settings.ts'
import { letTimePass } from '../frame/time.ts'
import { FAULT_KINDS, type Fault } from './faults.ts'
import { currentFlagSet, currentFlags } from './flags.ts'
import type { OutboxMessage } from './outbox.ts'
import { matchesRequest, type RequestFilter } from './requestLog.ts'

export type FlagChoice = { set?: 'A' | 'B'; overrides?: Record<string, number> }
export type EventFilter = { eventId?: string; userId?: string }
export type LoggedEvent = { eventId: string; userId: string | null; fields: Record<string, unknown>; created: number }

export const controlFeature: Feature = {
  tables: `
    CREATE TABLE outbox (
      id INTEGER PRIMARY KEY, channel TEXT, recipient TEXT, text TEXT, code TEXT, link TEXT, created TIME
    );`,

  controls: [
    control('POST /dev/state', ({ db, faults }) => ({
      isInMaintenance: readSetting(db, 'isInMaintenance') ?? false,
      isNextTokenShort: readSetting(db, 'isNextTokenShort') ?? false,
      flagSet: currentFlagSet(db),
      flagOverrides: readSetting(db, 'flagOverrides') ?? {},
      faults: faults.armed,
      faultKinds: FAULT_KINDS,
      errorCodes: Object.keys(api.Error.Code),
    })),

    control('POST /dev/faults', ({ faults }, fault: Fault) => {
      if (!Object.hasOwn(FAULT_KINDS, fault.kind)) throw badInput(`There is no fault "${fault.kind}".`)
      if (fault.code && !Object.hasOwn(api.Error.Code, fault.code)) throw badInput(`There is no code "${fault.code}".`)
      faults.armed.push(fault)
    }),
    control('POST /dev/faults/release', ({ faults }) => faults.releaseAnswers()),
    control('POST /dev/faults/clear', ({ faults }) => faults.clear()),

    control('POST /dev/maintenance', ({ db }, { isOn }: { isOn: boolean }) =>
      writeSetting(db, 'isInMaintenance', Boolean(isOn)),
    ),
    control('POST /dev/short-token', ({ db }) => writeSetting(db, 'isNextTokenShort', true)),
    control('POST /dev/time', ({ db, runDue }, { seconds }: { seconds: number }) => {
      if (!Number.isInteger(seconds) || seconds <= 0) throw badInput('Time passes in whole seconds, forwards.')
      letTimePass(db, seconds)
      runDue()
    }),
    control('POST /dev/reset', ({ reset, faults, log }) => {
      reset()
      faults.clear()
      log.entries = []
    }),

    control('GET /dev/flags', ({ db }) => currentFlags(db)),
    control('POST /dev/flags', ({ db }, { set, overrides }: FlagChoice) => {
      if (set) writeSetting(db, 'flagSet', set)
      if (overrides) writeSetting(db, 'flagOverrides', overrides)
    }),

    control('POST /dev/outbox', ({ db, url }, { recipient }: { recipient?: string }) =>
      db
        .all<OutboxMessage>('SELECT * FROM outbox WHERE ?1 IS NULL OR recipient = ?1 ORDER BY id', recipient || null)
        .map((message) => ({ ...message, link: message.link && url(message.link) })),
    ),
    control('POST /dev/requests', ({ log }, filter: RequestFilter) =>
      log.entries.filter((request) => matchesRequest(filter, request)),
    ),
    control('POST /dev/events', ({ db }, { eventId, userId }: EventFilter) =>
      db.all<LoggedEvent>(
        `SELECT eventId, CAST(userId AS TEXT) AS userId, fields, created FROM events
         WHERE (?1 IS NULL OR eventId = ?1) AND (?2 IS NULL OR userId = ?2) ORDER BY id`,
        eventId || null,
        userId || null,
      ),
    ),
    control('POST /dev/logs/clear', ({ db, log }) => {
      log.entries = []
      db.run('DELETE FROM events')
    }),
  ],
}
