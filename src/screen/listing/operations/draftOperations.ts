import { refusalOf, saysGone } from '@/core/api/apiError'
import {
  addDraftItem,
  deleteDraftItems,
  getDraftItem,
  getDraftItems,
  updateDraftItem,
} from '@/core/api/endpoints/draftItems'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import type { AppDispatch, AppState } from '@/core/store/types'
import { api } from '@/schema/api'
import { createTurns } from '@/util/createTurns'
import { isEqual } from '@/util/values'
import { requireForm, selectForm } from '../state/listingSelectors'
import type { ListingState } from '../state/listingState'
import { mergeChanges, toDraftItem } from '../state/savedListing'
import { isTitleValid } from '../state/validators'

/** What is sent for one form goes out in turn: an older draft must not arrive behind a newer one, or behind its listing. */
export const inTurn = createTurns()

/** As it is now. One that was saved in this form is the newest, and known by its token: no answer gives its id. */
async function findDraft({ draftItemId, exhibitToken }: ListingState, dispatch: AppDispatch) {
  const id = draftItemId ?? (await dispatch(getDraftItems({})).unwrap()).draftItems[0]?.draftItemId
  if (!id) return undefined
  const found = await dispatch(getDraftItem({ draftItemId: id }))
  if (saysGone(refusalOf(found)?.code)) return undefined
  if (getDraftItem.rejected.match(found)) throw found
  const { draftItem } = found.payload
  return draftItemId || draftItem?.exhibitToken === exhibitToken ? draftItem : undefined
}

async function write(content: api.DraftItem, { exhibitToken, draftItemId }: api.DraftItem, dispatch: AppDispatch) {
  const draftItem = new api.DraftItem({ ...content, exhibitToken, draftItemId, type: api.DraftItem.Type.USER })
  const data = { draftItem, offerConfig: content.offerConfig }
  if (draftItemId) await dispatch(updateDraftItem({ data: new api.EditDraftItemRequest(data) })).unwrap()
  else await dispatch(addDraftItem({ data: new api.AddDraftItemRequest(data) })).unwrap()
}

type Context = { dispatch: AppDispatch; getState(): AppState }

/** Answers what the form held. A draft that was deleted meanwhile is saved whole. */
const saveForm = (id: string, { dispatch, getState }: Context) =>
  inTurn(id, async () => {
    const form = requireForm(getState(), id)
    const [before, mine] = [form.kept ?? form.saved, toDraftItem(form)]
    const draft = before?.sellItem ? await findDraft(form, dispatch) : undefined
    const content = before && draft?.sellItem ? mergeChanges(before, mine, draft) : mine
    const draftItemId = form.draftItemId ?? draft?.draftItemId
    await write(content, new api.DraftItem({ exhibitToken: form.exhibitToken, draftItemId }), dispatch)
    return mine
  })

export const saveDraft = createAsyncThunk('listing/saveDraft', saveForm, {
  condition: (id, { getState }): boolean => !selectForm(getState(), { id })?.isSavingListing,
})

/** Saves what the seller hasn't saved yet, since the system may end the app while it is in the background. */
export const keepDraft = createAsyncThunk('listing/keepDraft', saveForm, {
  condition(id, { getState }): boolean {
    const form = selectForm(getState(), { id })
    if (!form?.userEdited || form.itemId || form.isProcessingList || form.isSavingListing) return false
    if (!isTitleValid(form.sellItem.name) || selectCurrentUserID(getState()) === undefined) return false
    return !form.kept || !isEqual(form.kept, toDraftItem(form))
  },
})

/** Takes back what was only kept. A draft that the seller had saved gets back what it held. */
export const discardKept = createAsyncThunk(
  'listing/discardKept',
  (id: string, { dispatch, getState }) => {
    const form = requireForm(getState(), id)
    return inTurn(id, async () => {
      const draft = await findDraft(form, dispatch)
      if (!draft) return
      const { kept, saved } = form
      if (saved) {
        // A save that was answered wrote what is kept, one that is still under way what the form holds.
        const undone = mergeChanges(toDraftItem(form), saved, draft)
        return write(mergeChanges(kept ?? saved, saved, undone), draft, dispatch)
      }
      const data = new api.DeleteDraftItemsRequest({ ids: [draft.draftItemId] })
      await dispatch(deleteDraftItems({ data })).unwrap()
    })
  },
  { condition: (id, { getState }): boolean => !!selectForm(getState(), { id })?.kept },
)
