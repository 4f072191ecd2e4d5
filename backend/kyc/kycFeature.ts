import { api } from '../../src/schema/api.ts'
import { type Feature, route } from '../frame/routing.ts'
import { DAY, now } from '../frame/time.ts'
import { BEN } from '../users/sampleUsers.ts'
import { customerIdentificationRoutes } from './customerIdentification.ts'
import { governmentIdRoutes, ID_CAPTURE_TABLE, idVerdictControl, reopenLongReviews } from './governmentId.ts'

type HighVolumeSellerRow = Pick<api.HighVolumeSeller, 'confirmedAt' | 'addressDisclosureStatus'>

export const kycFeature: Feature = {
  tables: `${ID_CAPTURE_TABLE}
    CREATE TABLE highVolumeSellers (
      userId INTEGER PRIMARY KEY, confirmedAt TIME NOT NULL, addressDisclosureStatus INTEGER NOT NULL
    );`,
  seed(db) {
    const addressDisclosureStatus = api.HighVolumeSeller.DisclosureStatus.DISCLOSURE_STATUS_PARTIAL
    db.insert('highVolumeSellers', { userId: BEN, confirmedAt: now() - 30 * DAY, addressDisclosureStatus })
  },
  due: reopenLongReviews,
  controls: [idVerdictControl],

  routes: [
    ...customerIdentificationRoutes,
    ...governmentIdRoutes,
    route('GET /v1/kyc/getHighVolumeSeller', api.GetHighVolumeSellerResponse, ({ db, requireUser }) => {
      const row = db.get<HighVolumeSellerRow>('SELECT * FROM highVolumeSellers WHERE userId = ?', requireUser())
      return { seller: row && new api.HighVolumeSeller(row) }
    }),
  ],
}
