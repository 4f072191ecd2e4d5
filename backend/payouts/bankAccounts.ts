import { api } from '../../src/schema/api.ts'
import { checksumOfShown } from '../../src/util/checksum.ts'
import type { Database } from '../frame/database.ts'
import { badInput } from '../frame/refusal.ts'
import { route, routeWithBody } from '../frame/routing.ts'

export const BANK_ACCOUNT_TABLE = `
  CREATE TABLE bank_accounts (
    userId INTEGER PRIMARY KEY, holdersName TEXT NOT NULL, routingNumber TEXT NOT NULL, accountNumber TEXT NOT NULL
  );`

export type BankAccount = { holdersName: string; routingNumber: string; accountNumber: string }

const LONGEST_NAME = 100

export const bankAccountOf = (db: Database, userId: number | undefined) =>
  db.get<BankAccount>('SELECT holdersName, routingNumber, accountNumber FROM bank_accounts WHERE userId = ?', userId)

/** Its digits, weighted 3, 7, 1 in turn, add up to a multiple of ten. */
function isRoutingNumber(text: string) {
  const sum = [...text].reduce((total, digit, index) => total + Number(digit) * ([3, 7, 1][index % 3] ?? 0), 0)
  return /^\d{9}$/.test(text) && sum > 0 && sum % 10 === 0
}

export function saveBankAccount(
  db: Database,
  userId: number,
  { holdersName, routingNumber, accountNumber }: BankAccount,
) {
  const name = holdersName.trim()
  if (name === '' || name.length > LONGEST_NAME) throw badInput('Enter the name of the account’s holder.')
  if (!isRoutingNumber(routingNumber)) throw badInput('No bank has this routing number. Please check its nine digits.')
  if (!/^\d{4,17}$/.test(accountNumber)) throw badInput('An account number has 4 to 17 digits.')
  db.run('INSERT OR REPLACE INTO bank_accounts VALUES (?, ?, ?, ?)', userId, name, routingNumber, accountNumber)
}

/** Whoever saves, deletes or pays has seen one account, and another phone may have put a different one in its place. */
export const ACCOUNT_REPLACED = 'Your bank account has changed. Please check the new one.'

function answerFor(db: Database, userId: number | undefined) {
  const account = bankAccountOf(db, userId)
  return { bankAccount: account && new api.BankAccount(account) }
}

export const bankAccountRoutes = [
  route('GET /v1/bank_account', api.GetBankAccountResponse, ({ db, userId }) => answerFor(db, userId)),

  routeWithBody(
    'POST /v1/bank_account',
    api.SaveBankAccountRequest,
    api.SaveBankAccountResponse,
    ({ db, requireUser, requireShown }, request) => {
      const userId = requireUser()
      const saved = bankAccountOf(db, userId) ?? {}
      const isRepeat = checksumOfShown(saved) === checksumOfShown(request)
      if (!isRepeat) requireShown(saved, ACCOUNT_REPLACED)
      saveBankAccount(db, userId, request)
      return answerFor(db, userId)
    },
  ),

  route('DELETE /v1/bank_account', api.Empty, ({ db, requireUser, requireShown }) => {
    const userId = requireUser()
    const saved = bankAccountOf(db, userId)
    if (saved) requireShown(saved, ACCOUNT_REPLACED)
    db.run('DELETE FROM bank_accounts WHERE userId = ?', userId)
    return {}
  }),
]
