/*
 * Registers the screens for balance, bank account and payouts with the app's navigation by pairing
 * each route name with its component. The names are those declared in the Routes interface of this
 * folder, and they are the strings that navigate and openRoute calls use. BalanceHistory and
 * DepositHistory are declared there but have no entry here, since they are nested under Balance.
 */
import type { ScreenEntry } from '@/core/navigation/screens'
import { BankAccountConfirmScreen } from './bank-account/BankAccountConfirmScreen'
import { MyBankAccountScreen } from './bank-account/MyBankAccountScreen'
import { BalanceScreen } from './history/BalanceScreen'
import { DirectDepositCancelCompleteScreen } from './history/DirectDepositCancelCompleteScreen'
import { DirectDepositDetailScreen } from './history/DirectDepositDetailScreen'
import { InstantPayDetailScreen } from './history/InstantPayDetailScreen'
import { AddDebitCardErrorScreen } from './instant-pay/AddDebitCardErrorScreen'
import { InstantPaySelectCardScreen } from './instant-pay/InstantPaySelectCardScreen'
import { InstantPaySetupScreen } from './instant-pay/InstantPaySetupScreen'
import { TransferBalanceScreen } from './transfer/TransferBalanceScreen'
import { TransferSuccessScreen } from './transfer/TransferSuccessScreen'
import { TransferSummaryScreen } from './transfer/TransferSummaryScreen'

/**
 * A new screen needs an entry here and a parameter type in routes.ts under the same name. Each
 * component sits behind a function, so its import is read only when the function is called; this
 * keeps the array from holding an undefined component if modules import one another in a circle.
 */
export const balanceScreens: ScreenEntry[] = [
  { name: 'Balance', place: 'common', getComponent: () => BalanceScreen },
  { name: 'DirectDepositHistoryDetail', place: 'common', getComponent: () => DirectDepositDetailScreen },
  { name: 'InstantPayHistoryDetail', place: 'common', getComponent: () => InstantPayDetailScreen },
  { name: 'DirectDepositCancelComplete', place: 'common', getComponent: () => DirectDepositCancelCompleteScreen },
  { name: 'TransferBalance', place: 'common', getComponent: () => TransferBalanceScreen },
  { name: 'TransferSummary', place: 'common', getComponent: () => TransferSummaryScreen },
  { name: 'TransferSuccess', place: 'common', getComponent: () => TransferSuccessScreen },
  { name: 'MyBankAccount', place: 'common', getComponent: () => MyBankAccountScreen },
  { name: 'BankAccountConfirm', place: 'common', getComponent: () => BankAccountConfirmScreen },
  { name: 'InstantPaySetup', place: 'common', getComponent: () => InstantPaySetupScreen },
  { name: 'InstantPaySelectCard', place: 'common', getComponent: () => InstantPaySelectCardScreen },
  { name: 'AddDebitCardError', place: 'common', getComponent: () => AddDebitCardErrorScreen },
]
