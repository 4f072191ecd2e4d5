import { Platform } from 'react-native'
import { UserCancelledError } from '@/util/errors'
import { presentAlert } from '../alert'
import { StandInError } from './standIn'

type Sheet = {
  service: string
  message: string
  /** A further button, and the error with which it ends the payment. */
  otherEnd?: { text: string; error: Error }
}

/** Stands for the screen of a payment service. Completes when the tester approves, else fails as the service would. */
export const askPayer = ({ service, message, otherEnd }: Sheet) =>
  new Promise<void>((resolve, reject) => {
    const cancel = () => reject(new UserCancelledError())
    const buttons = [
      { text: 'Cancel', style: 'cancel' as const, onPress: cancel },
      ...(otherEnd ? [{ text: otherEnd.text, onPress: () => reject(otherEnd.error) }] : []),
      { text: 'Fail', onPress: () => reject(new StandInError(`${service} isn’t available right now.`)) },
      { text: 'Approve', onPress: () => resolve() },
    ]
    presentAlert({
      title: `${service} (stand-in)`,
      message,
      // Android shows three buttons at most; a tap beside the alert still cancels.
      buttons: Platform.OS === 'android' ? buttons.slice(-3) : buttons,
      options: { cancelable: true, onDismiss: cancel },
    })
  })
