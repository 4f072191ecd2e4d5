import { api } from '../../src/schema/api.ts'
import { badInput } from '../frame/refusal.ts'
import { control, type Feature, routeWithBody } from '../frame/routing.ts'
import { getItem } from '../items/items.ts'
import { fileReport, REPORT_TABLES, type Report } from './reports.ts'

export const supportFeature: Feature = {
  tables: REPORT_TABLES,

  routes: [
    routeWithBody('POST /v1/support/contact', api.ContactRequest, api.Empty, ({ db, userId }, request) => {
      const { typeId, itemId, commentId, body } = request
      if (!typeId) throw badInput('Please choose a reason.')
      fileReport(db, { userId, typeId, itemId: itemId && getItem(db, itemId).id, commentId, text: body })
      return {}
    }),
  ],

  controls: [
    control('POST /dev/reports', ({ db }) =>
      db
        .all<Report>('SELECT * FROM reports ORDER BY id')
        .map((report) => ({ ...report, reason: api.ContactRequest.TypeId[report.typeId] ?? String(report.typeId) })),
    ),
  ],
}
