import { Platform } from 'react-native'
import { UserCancelledError } from '@/util/errors'
import { presentAlert } from '../alert'
import { StandInError } from './standIn'

/** Stands for the sheet of a sign-in provider: the tester picks an account by its label, cancels or lets it fail. */
export const chooseAccount = <Account>(provider: string, accounts: Record<string, Account>) =>
  new Promise<Account>((resolve, reject) => {
    const cancel = () => reject(new UserCancelledError())
    const choices = Object.entries(accounts).map(([text, account]) => ({ text, onPress: () => resolve(account) }))
    const failure = { text: 'Fail', onPress: () => reject(new StandInError(`${provider} isn’t available right now.`)) }
    const buttons = [{ text: 'Cancel', style: 'cancel' as const, onPress: cancel }, ...choices, failure]
    presentAlert({
      title: `${provider} (stand-in)`,
      message: 'Choose an account to continue to Vendaro.',
      // Android shows three buttons at most.
      buttons: Platform.OS === 'android' ? buttons.slice(0, 3) : buttons,
      options: { cancelable: true, onDismiss: cancel },
    })
  })
