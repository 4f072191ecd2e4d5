import { askTester } from './askTester'

/** Stands for the sheet of a sign-in provider: the tester picks an account by its label. */
export const chooseAccount = <Account>(service: string, accounts: Record<string, Account>) =>
  askTester({ service, message: 'Choose an account to continue to Vendaro.' }, accounts)
