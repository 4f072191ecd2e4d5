import { createContext } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

/** Hands a photo from the camera to the profile form. Absent outside the profile tab. */
export const EditProfileContext = createContext<
  | {
      pendingProfileImageUri: string
      setPendingProfileImageUri: (uri: string) => void
      complete: () => void
    }
  | undefined
>(undefined)

export const useEditProfileContext = createRequiredContextHook(EditProfileContext, 'EditProfileContext')
