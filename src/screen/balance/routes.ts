/*
 * Adds the balance and transfer screens to the app-wide Routes interface, which gives navigation
 * calls their parameter types.
 */
import type { NestedScreen } from '@/core/navigation/routes'
import type { api } from '@/schema/api'

type HistoryDetail = { history: api.TransferHistory }

/**
 * Declaration merging extends the existing interface; a route mapped to undefined takes no
 * parameters.
 */
declare module '@/core/navigation/routes' {
  interface Routes {
    /**
     * Can be opened plainly or with one of its two nested screens as the target.
     */
    Balance: NestedScreen<'BalanceHistory' | 'DepositHistory'> | undefined
    BalanceHistory: undefined
    DepositHistory: undefined
    DirectDepositHistoryDetail: HistoryDetail
    InstantPayHistoryDetail: HistoryDetail
    DirectDepositCancelComplete: undefined

    TransferBalance: undefined
    TransferSummary: undefined
    TransferSuccess: undefined
    MyBankAccount: undefined
    BankAccountConfirm: undefined
    InstantPaySetup: undefined
    InstantPaySelectCard: undefined
    AddDebitCardError: undefined
  }
}
