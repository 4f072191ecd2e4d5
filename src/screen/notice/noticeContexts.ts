import { type Context, createContext, use } from 'react'
import type { RouteName, Routes } from '@/core/navigation/routes'

export type NoticeContext<Name extends RouteName> = Context<{ args: Routes[Name] } | undefined>

function createNoticeContext<Name extends RouteName>(name: Name) {
  const context: NoticeContext<Name> = createContext<{ args: Routes[Name] } | undefined>(undefined)
  function useNoticeContext() {
    const value = use(context)
    if (!value) throw new Error(`This must be nested under ${name}Context.Provider`)
    return value
  }
  return [context, useNoticeContext] as const
}

export const [MaintenanceContext, useMaintenanceContext] = createNoticeContext('Maintenance')
export const [UserSuspendedContext, useUserSuspendedContext] = createNoticeContext('UserSuspended')
export const [UserAgreementConsentContext, useUserAgreementConsentContext] = createNoticeContext('UserAgreementConsent')
