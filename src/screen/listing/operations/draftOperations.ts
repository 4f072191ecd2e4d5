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
import { requireForm, selectForm } from '../state/listingSelectors'
import type { ListingState } from '../state/listingState'
import { mergeChanges, toDraftItem } from '../state/savedListing'
import { isTitleValid } from '../state/validators'

/** The drafts of one form go out in turn: an older one must not arrive behind a newer one. */
const inTurn = createTurns()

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

/** A draft that was deleted meanwhile is saved whole. */
function saveForm(id: string, { dispatch, getState }: Context) {
  const form = requireForm(getState(), id)
  const mine = toDraftItem(form)
  return inTurn(id, async () => {
    const isFirst = !form.saved && form.sent.length === 1
    const draft = isFirst ? undefined : await findDraft(form, dispatch)
    const content = draft?.sellItem ? mergeChanges(form, mine, draft) : mine
    const draftItemId = form.draftItemId ?? draft?.draftItemId
    await write(content, new api.DraftItem({ exhibitToken: form.exhibitToken, draftItemId }), dispatch)
  })
}

export const saveDraft = createAsyncThunk('listing/saveDraft', saveForm, {
  condition: (id, { getState }): boolean => !selectForm(getState(), { id })?.isSavingListing,
})

/** Saves what the seller hasn't saved yet, since the system may end the app while it is in the background. */
export const keepDraft = createAsyncThunk('listing/keepDraft', saveForm, {
  condition(id, { getState }): boolean {
    const form = selectForm(getState(), { id })
    if (!form?.userEdited || form.itemId || form.isProcessingList || form.isSavingListing) return false
    return isTitleValid(form.sellItem.name) && selectCurrentUserID(getState()) !== undefined
  },
})

/** Takes back what the seller has not saved. A draft that was saved before gets back what it held. */
export const discardKept = createAsyncThunk(
  'listing/discardKept',
  (id: string, { dispatch, getState }) => {
    const form = requireForm(getState(), id)
    return inTurn(id, async () => {
      const draft = await findDraft(form, dispatch)
      if (!draft) return
      if (form.saved) return write(mergeChanges(form, form.saved, draft), draft, dispatch)
      const data = new api.DeleteDraftItemsRequest({ ids: [draft.draftItemId] })
      await dispatch(deleteDraftItems({ data })).unwrap()
    })
  },
  { condition: (id, { getState }): boolean => !!selectForm(getState(), { id })?.sent.length },
)
