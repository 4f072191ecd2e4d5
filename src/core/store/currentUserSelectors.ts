import { selectCurrentUserID } from './authSlice'
import { createAppSelector, createDeepEqualSelector } from './createAppSelector'
import type { AppState } from './types'

export const selectCurrentUser = createAppSelector(
  'selectCurrentUser',
  [selectCurrentUserID, (state: AppState) => state.entity.users],
  (id, users) => (id === undefined ? undefined : users[id]),
)

export const makeSelectCurrentUserSelf = () =>
  createDeepEqualSelector(
    'makeSelectCurrentUserSelf',
    [selectCurrentUserID, (state: AppState) => state.entity.userSelfs],
    (id, userSelfs) => (id === undefined ? undefined : userSelfs[id]),
  )

export const makeSelectCurrentUserSelfIVCode = () =>
  createAppSelector('makeSelectCurrentUserSelfIVCode', [makeSelectCurrentUserSelf()], (self) => self?.ivCode)

function selectNameAndId(state: AppState) {
  const user = selectCurrentUser(state)
  return user && { id: user.id, name: user.name }
}

export const makeSelectCurrentUserNameAndId = () =>
  createDeepEqualSelector('makeSelectCurrentUserNameAndId', [selectNameAndId], (nameAndId) => nameAndId)

export const makeSelectCurrentUserProfile = () =>
  createAppSelector(
    'makeSelectCurrentUserProfile',
    [selectCurrentUserID, (state: AppState) => state.entity.userProfiles],
    (id, profiles) => (id === undefined ? undefined : profiles[id]),
  )
