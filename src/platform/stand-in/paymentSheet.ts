import { askTester, type Sheet } from './askTester'

/** Stands for the screen of a payment service. Completes when the tester approves, else fails as the service would. */
export const askPayer = (sheet: Sheet) => askTester<void>(sheet, { Approve: undefined })
