import { useState } from 'react'
import { hasChangedMeanwhile } from '@/core/api/apiError'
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

/**
 * `over` holds the account that was saved when the typing began. Numbers that are left empty stay that account's,
 * whatever another phone saves meanwhile.
 */
type Entries = {
  accountHoldersName?: string
  routingNumber: string
  checkingNumber: string
  over?: { account: api.BankAccount | null | undefined }
  /** Until a save is answered, nobody knows what is saved. */
  hasSent?: true
}

const NO_ENTRIES: Entries = { routingNumber: '', checkingNumber: '' }

/** Saved numbers never stand in the fields: two empty fields mean the saved ones. */
export function useBankAccountForm() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const toastOnError = useShowToastAndLogOnError()
  const { isBusy, run } = useBusyAction()
  const saved = useLoadable({ select: selectBankAccount, load: getBankAccount })
  const [entries, setEntries] = useState(NO_ENTRIES)
  const account = entries.over ? entries.over.account : saved.data
  const seen = account ?? {}
  // Half of a new account with half of the old one would be somebody else's.
  const keptNumbers = entries.routingNumber || entries.checkingNumber ? undefined : account

  const accountHoldersName = entries.accountHoldersName ?? account?.holdersName ?? ''
  const isValid = {
    name: accountHoldersName.trim() !== '',
    routing: !!keptNumbers || entries.routingNumber.length === 9,
    checking: !!keptNumbers || /^\d{4,17}$/.test(entries.checkingNumber),
  }

  async function showReplacement(outcome: { payload: unknown }) {
    if (!hasChangedMeanwhile(outcome)) return
    setEntries(NO_ENTRIES)
    await saved.refresh()
  }

  async function saveChanges() {
    const data = new api.SaveBankAccountRequest({
      holdersName: accountHoldersName.trim(),
      routingNumber: keptNumbers?.routingNumber ?? entries.routingNumber,
      accountNumber: keptNumbers?.accountNumber ?? entries.checkingNumber,
    })
    setEntries((held) => ({ ...held, hasSent: true }))
    const outcome = await dispatch(addBankAccount({ data, seen }), toastOnError())
    if (!addBankAccount.fulfilled.match(outcome)) {
      await showReplacement(outcome)
      return false
    }
    // The answer may lack the new account. Until it is loaded the form stays open: a payout would show the old one.
    const isHeld =
      !!outcome.payload.bankAccount || getBankAccount.fulfilled.match(await dispatch(getBankAccount(), toastOnError()))
    if (isHeld) setEntries(NO_ENTRIES)
    return isHeld
  }

  async function save(onSaved: () => void) {
    const isChanged = entries.hasSent || accountHoldersName !== account?.holdersName || !keptNumbers
    if ((!isChanged || (await saveChanges())) && navigation.isFocused()) onSaved()
  }

  async function remove() {
    const outcome = await dispatch(deleteBankAccount({ seen }), toastOnError())
    if (deleteBankAccount.fulfilled.match(outcome)) setEntries(NO_ENTRIES)
    else await showReplacement(outcome)
  }

  const isFetching = isBusy || isLoading(saved)
  return {
    ...entries,
    accountHoldersName,
    saved,
    account,
    keptNumbers,
    isValid,
    isFetching,
    canSave: !isFetching && Object.values(isValid).every(Boolean),
    change: (changes: Partial<Entries>) => setEntries((held) => ({ over: { account }, ...held, ...changes })),
    save: (onSaved: () => void) => run(() => save(onSaved)),
    remove: () => run(remove),
  }
}
