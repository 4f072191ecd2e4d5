/*
 * Shows avatars and a small item list fed with made-up data. The components receive ids only, so
 * the page dispatches two thunks on mount that supply a sample user and sample items. The ids
 * rendered and the ids in that data must agree, which is why both sides use the same constants.
 */
import { useEffect } from 'react'
import { MinimizedItemList } from '@/core/item/MinimizedItemList'
import { createAsyncThunk } from '@/core/store/createAsyncThunk'
import { useAppDispatch } from '@/core/store/hooks'
import { Avatar } from '@/core/user/Avatar'
import { localBackendOrigin } from '@/platform/localBackend'
import { api } from '@/schema/api'
import { arrayOfSize } from '@/util/lists'
import { Specimen } from '../Specimen'
import { addSampleItems, sampleItemId } from './sampleItems'

const SIZES = ['small', 'regular', 'medium', 'large'] as const
/**
 * Its length also sets how many sample items are requested, so the list and the data grow
 * together.
 */
const ITEM_IDS = arrayOfSize(7).map(sampleItemId)
const USER_ID = 'gallery-user'

/**
 * Returns a `dataSet` with the user and the profile under the same id; the profile carries the
 * verification flag that the verified examples depend on.
 */
const addSampleUser = createAsyncThunk('gallery/addSampleUser', () => {
  // Read when the thunk runs, not when the module loads.
  const photoUrl = `${localBackendOrigin()}/img/photo/1f9f8/plain/2/front.webp`
  return {
    dataSet: new api.DataSet({
      users: { [USER_ID]: new api.User({ id: USER_ID, name: 'Ana', photoUrl }) },
      userProfiles: { [USER_ID]: new api.UserProfile({ hasCompletedVerifications: true }) },
    }),
  }
})

export function AvatarsPage() {
  const dispatch = useAppDispatch()
  // Runs after the first render, so the avatars are first drawn before this page has dispatched
  // their data.
  useEffect(() => {
    void dispatch(addSampleUser())
    void dispatch(addSampleItems(ITEM_IDS.length))
  }, [dispatch])

  return (
    <>
      <Specimen title="Avatar of a verified user" layout="row">
        {SIZES.map((size) => (
          <Avatar key={size} userId={USER_ID} size={size} />
        ))}
      </Specimen>
      <Specimen title="Small badge, highlighted badge" layout="row">
        <Avatar userId={USER_ID} alwaysShowVerifiedIcon />
        <Avatar userId={USER_ID} size="large" highlightedVerifiedIcon />
      </Specimen>
      <Specimen title="Without a picture" layout="row">
        {SIZES.map((size) => (
          <Avatar key={size} size={size} />
        ))}
      </Specimen>
      <Specimen title="MinimizedItemList" layout="bleed">
        <MinimizedItemList itemIds={ITEM_IDS} />
      </Specimen>
    </>
  )
}
