import { useState } from 'react'
import { addBankAccount, deleteBankAccount, getBankAccount } from '@/core/api/endpoints/bankAccount'
import { useShowToastAndLogOnError } from '@/core/api/toastOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { isLoading } from '@/core/store/loadable'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { selectBankAccount } from './bankAccountSlice'

export type BankAccountFormState = ReturnType<typeof useBankAccountForm>

type Entries = { accountHoldersName?: string; routingNumber: string; checkingNumber: string }

const NO_ENTRIES: Entries = { routingNumber: '', checkingNumber: '' }

/** Saved numbers never stand in the fields: an empty field means the saved one. */
export function useBankAccountForm() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const toastOnError = useShowToastAndLogOnError()
  const { isBusy, run } = useBusyAction()
  const saved = useLoadable({ select: selectBankAccount, load: getBankAccount })
  const [entries, setEntries] = useState(NO_ENTRIES)
  const account = saved.data

  const accountHoldersName = entries.accountHoldersName ?? account?.holdersName ?? ''
  const isValid = {
    name: accountHoldersName.trim() !== '',
    routing: entries.routingNumber ? entries.routingNumber.length === 9 : !!account,
    checking: entries.checkingNumber ? /^\d{4,17}$/.test(entries.checkingNumber) : !!account,
  }

  async function saveBankAccount(onSaved: () => void) {
    const data = new api.SaveBankAccountRequest({
      holdersName: accountHoldersName.trim(),
      routingNumber: entries.routingNumber || account?.routingNumber,
      accountNumber: entries.checkingNumber || account?.accountNumber,
    })
    const outcome = await dispatch(addBankAccount({ data }), toastOnError())
    if (!addBankAccount.fulfilled.match(outcome)) return
    setEntries(NO_ENTRIES)
    if (navigation.isFocused()) onSaved()
  }

  async function remove() {
    const outcome = await dispatch(deleteBankAccount(), toastOnError())
    if (deleteBankAccount.fulfilled.match(outcome)) setEntries(NO_ENTRIES)
  }

  const isFetching = isBusy || isLoading(saved)
  return {
    ...entries,
    accountHoldersName,
    saved,
    isValid,
    isFetching,
    canSave: !isFetching && Object.values(isValid).every(Boolean),
    change: (changes: Partial<Entries>) => setEntries((held) => ({ ...held, ...changes })),
    save: (onSaved: () => void) => run(() => saveBankAccount(onSaved)),
    remove: () => run(remove),
  }
}
