import { Platform } from 'react-native'
import { UserCancelledError } from '@/util/errors'
import { presentAlert } from '../alert'
import { StandInError } from './standIn'

export type Sheet = {
  service: string
  message: string
  /** A further button, and the error with which it ends the call. */
  otherEnd?: { text: string; error: Error }
}

/** Stands for a service's own screen: the tester picks one of the answers by its label, cancels or lets it fail. */
export const askTester = <Answer>({ service, message, otherEnd }: Sheet, answers: Record<string, Answer>) =>
  new Promise<Answer>((resolve, reject) => {
    const cancel = () => reject(new UserCancelledError())
    const choices = Object.entries(answers).map(([text, answer]) => ({ text, onPress: () => resolve(answer) }))
    const buttons = [
      { text: 'Cancel', style: 'cancel' as const, onPress: cancel },
      ...(otherEnd ? [{ text: otherEnd.text, onPress: () => reject(otherEnd.error) }] : []),
      { text: 'Fail', onPress: () => reject(new StandInError(`${service} isn’t available right now.`)) },
      // An alert's last button is its main one.
      ...choices.reverse(),
    ]
    presentAlert({
      title: `${service} (stand-in)`,
      message,
      // Android shows three buttons at most; a tap beside the alert still cancels.
      buttons: Platform.OS === 'android' ? buttons.slice(-3) : buttons,
      options: { cancelable: true, onDismiss: cancel },
    })
  })
