import { type Context, createContext } from 'react'
import type { RouteName, Routes } from '@/core/navigation/routes'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

export type NoticeContext<Name extends RouteName> = Context<{ args: Routes[Name] } | undefined>

function createNoticeContext<Name extends RouteName>(name: Name) {
  const context: NoticeContext<Name> = createContext<{ args: Routes[Name] } | undefined>(undefined)
  return [context, createRequiredContextHook(context, `${name}Context`)] as const
}

export const [MaintenanceContext, useMaintenanceContext] = createNoticeContext('Maintenance')
export const [UserSuspendedContext, useUserSuspendedContext] = createNoticeContext('UserSuspended')
export const [UserAgreementConsentContext, useUserAgreementConsentContext] = createNoticeContext('UserAgreementConsent')
