/*
 * Serves the drafts of a user's listings: saving, listing, opening and deleting them, and the
 * suggested items for new sellers. Adding and editing share one handler, which finds the row to
 * change by the draft's id or the form's token, and creates one only when neither leads to any.
 * Lookups go through the user's id, so another user's draft counts as missing.
 */
import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { paginate } from '../frame/paging.ts'
import { badInput, notFound, Refusal } from '../frame/refusal.ts'
import { type Call, type Feature, route, routeWithBody } from '../frame/routing.ts'
import { DAY, HOUR, now } from '../frame/time.ts'
import { CATEGORIES } from '../master/categories.ts'
import { photo } from '../pictures/addresses.ts'
import { BEN } from '../users/sampleUsers.ts'
import {
  createDraft,
  DRAFT_TABLES,
  deleteDraft,
  findDraft,
  findDraftOfForm,
  findItemOfForm,
  savedDraftsOf,
  sellItemOf,
  toDraftItem,
} from './drafts.ts'
import { toPhotoPaths } from './photos.ts'
import { checkTexts } from './sellItem.ts'
import { keepTemplate, templatesFor } from './templates.ts'

/**
 * The last sample has no photo and no price, as a draft may be unfinished.
 */
const SAMPLES = [
  { kind: 'Radios', name: 'Kitchen radio with wooden case', price: 3500, age: 2 * HOUR, hasPhoto: true },
  { kind: 'Tents', name: 'Two-person tent', price: 6000, age: 3 * DAY, hasPhoto: true },
  { kind: 'Board games', name: 'Box of board games', price: 0, age: 12 * DAY, hasPhoto: false },
]

function seedDrafts(db: Database) {
  for (const { kind, name, price, age, hasPhoto } of SAMPLES) {
    // A kind that isn't among the categories leaves the category undefined and the emoji empty
    // instead of failing.
    const { id: categoryId, emoji = '' } = CATEGORIES.find((category) => category.name === kind) ?? {}
    const photos = hasPhoto ? [photo({ emoji, look: 7 })] : []
    createDraft(db, BEN, { name, price, categoryId, photos }, { created: now() - age, updated: now() - age })
  }
}

/** Adding and changing are one: a draft that was deleted meanwhile comes back rather than lose what was typed. */
function saveDraft({ db, requireUser }: Call, { draftItem, offerConfig }: api.AddDraftItemRequest) {
  const userId = requireUser()
  if (!draftItem?.sellItem || !draftItem.exhibitToken) throw badInput('A draft needs an item and its form’s token.')
  checkTexts(draftItem.sellItem)
  // A save in the background can arrive behind its own form's listing.
  if (findItemOfForm(db, userId, draftItem.exhibitToken))
    throw new Refusal(409, 'CONFLICT', 'You’ve listed this item already. You can edit it among your listings.')
  const { exhibitToken, pendingBrandName } = draftItem
  // The form sends addresses that the viewer was given, while the table holds paths.
  const item = new api.SellItem({ ...draftItem.sellItem, photos: toPhotoPaths(db, userId, draftItem.sellItem.photos) })
  // A new form may save several times before it learns its draft's id. Its token leads each of
  // these saves to the same row.
  const held = findDraftOfForm(db, userId, draftItem)
  // A save without an offer config clears the one that was stored before.
  const rest = { exhibitToken, pendingBrandName, offerConfig: offerConfig?.toJSON() ?? null }
  // `isSaved` turns a template's draft into one of the user's own. `created` isn't among the
  // changes, so the draft keeps its first date.
  if (held) db.update('drafts', held.id, { ...rest, sellItem: item.toJSON(), isSaved: true, updated: now() })
  else createDraft(db, userId, item, rest)
  return {}
}

export const draftsFeature: Feature = {
  tables: DRAFT_TABLES,
  seed: seedDrafts,

  routes: [
    route('GET /v1/listing/open', api.ListingOpenResponse, ({ db, userId }) => ({
      draftItemCount: savedDraftsOf(db, userId).length,
    })),

    routeWithBody('POST /v1/draft_items', api.AddDraftItemRequest, api.Empty, saveDraft),
    routeWithBody('PUT /v1/draft_items', api.EditDraftItemRequest, api.Empty, saveDraft),

    route('GET /v1/draft_items', api.GetDraftItemsResponse, ({ db, userId, query, url }) => {
      const { rows, next } = paginate(db, {
        list: 'drafts',
        token: query.get('pageToken'),
        filter: {},
        rows: () => savedDraftsOf(db, userId),
        // Negated, the keys put the latest change first in ascending order. The id settles the
        // order of drafts that were changed at the same moment, so that a page can end between
        // them.
        keyOf: ({ updated, id }) => [-updated, -id],
      })
      const draftItems = rows.map((draft) => {
        const { name, price, photos } = sellItemOf(draft)
        // Without photos this stays undefined, and the draft is shown without a picture.
        const photoUrl = photos[0] && url(photos[0])
        return new api.PaginatedDraftItem({
          draftItemId: String(draft.id),
          name,
          price,
          photoUrl,
          updated: draft.updated,
        })
      })
      return { draftItems, nextPageToken: next }
    }),

    route('GET /v1/draft_items/{id}', api.GetDraftItemResponse, (call) => {
      // The answer is the same for a deleted draft and for somebody else's, and so doesn't tell
      // which ids exist.
      const draft = findDraft(call.db, call.requireUser(), call.params.id)
      if (!draft) throw notFound('This draft is no longer there.')
      return { draftItem: toDraftItem(call, draft) }
    }),

    routeWithBody(
      'POST /v1/draft_items/delete',
      api.DeleteDraftItemsRequest,
      api.Empty,
      ({ db, requireUser }, { ids }) => {
        const userId = requireUser()
        // Ids that aren't found are left out, so deleting twice is no error. The lookups all
        // happen before the first delete; an id that is named twice is then deleted twice, the
        // second time without effect.
        for (const draft of ids.flatMap((id) => findDraft(db, userId, id) ?? [])) deleteDraft(db, draft)
        return {}
      },
    ),

    route('GET /v1/new_lister_onboard', api.GetNewListerOnboardResponse, (call) => ({ templates: templatesFor(call) })),

    routeWithBody(
      'POST /v1/new_lister_onboard',
      api.PostNewListerOnboardRequest,
      api.PostNewListerOnboardResponse,
      ({ db, requireUser }, { templateDraftIds }) => {
        const userId = requireUser()
        // `every` stops at the first id that can't be kept and doesn't try those after it. An
        // empty choice passes, as there is nothing to refuse.
        if (!templateDraftIds.every((id) => keepTemplate(db, userId, id)))
          throw notFound('One of these items is no longer suggested. Please choose again.')
        return {}
      },
    ),
  ],
}
