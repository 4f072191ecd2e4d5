/*
 * Checks, against a test app with a signed-in user, that saving, deleting and paying out are
 * refused when the destination is no longer the one the user saw.
 */
import { expect, test } from 'vitest'
import { startTestApp } from '@/app/testApp'
import { addBankAccount, deleteBankAccount, getBankAccount } from '@/core/api/endpoints/bankAccount'
import { getInstantPayCards, requestInstantPayTransfer } from '@/core/api/endpoints/instantPay'
import { api } from '@/schema/api'

const BEN = 'ben@example.com'

test('a bank account or card that has been replaced is neither overwritten nor paid out to', async () => {
  const { dispatch, control } = await startTestApp({ signedInAs: BEN })
  const { bankAccount } = await dispatch(getBankAccount()).unwrap()
  const { instantPayCards } = await dispatch(getInstantPayCards()).unwrap()
  // A copy of the account as first loaded. It is deliberately not renewed after the saves, so
  // later calls present an outdated view.
  const seen = new api.BankAccount(bankAccount)
  const save = (accountNumber: string) =>
    dispatch(addBankAccount({ seen, data: new api.SaveBankAccountRequest({ ...seen, accountNumber }) })).unwrap()

  // The second is a repeat after a lost answer.
  for (const _ of 'ab') await save('55554444')
  // By now the stored number is 55554444, which matches neither the old view nor the new number,
  // so the save must be refused.
  await expect(save('11112222')).rejects.toThrow('has changed')
  await expect(dispatch(deleteBankAccount({ seen })).unwrap()).rejects.toThrow('has changed')
  expect((await dispatch(getBankAccount()).unwrap()).bankAccount?.accountNumber).toBe('55554444')

  const data = new api.PostInstantPayTransferRequest({ requestedAmount: 1500 })
  const payTo = (cardId?: string) => dispatch(requestInstantPayTransfer({ data, cardId })).unwrap()
  // Comparing the payouts before and after shows that the refused request moved no money.
  const before = await control.payouts(BEN)
  await expect(payTo('99')).rejects.toThrow('has changed')
  expect(await control.payouts(BEN)).toEqual(before)
  await payTo(instantPayCards[0]?.id)
})
