import { createContext } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'
import type { MFAVerificationParams } from '../routes'

/** `onComplete` closes the modal and then lets its caller go on. */
export const MFAVerificationContext = createContext<
  { args: Omit<MFAVerificationParams, 'onComplete'>; onComplete: () => void } | undefined
>(undefined)

export const useMFAVerificationContext = createRequiredContextHook(MFAVerificationContext, 'MFAVerificationContext')
