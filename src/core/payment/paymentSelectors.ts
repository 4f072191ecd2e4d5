import { createAppSelector } from '@/core/store/createAppSelector'
import type { AppState } from '@/core/store/types'
import { filterValidPaymentMethods, isDefaultPaymentMethod } from './paymentMethods'

const selectMethodsById = (state: AppState) => state.entity.paymentMethods

export const makeSelectPaymentMethods = () =>
  createAppSelector('makeSelectPaymentMethods', [selectMethodsById], (methods) =>
    filterValidPaymentMethods(methods).sort((a, b) => a.priority - b.priority),
  )

export const makeSelectDefaultPaymentMethod = () =>
  createAppSelector('makeSelectDefaultPaymentMethod', [selectMethodsById], (methods) =>
    filterValidPaymentMethods(methods).find(isDefaultPaymentMethod),
  )
