import { noop } from '@/util/values'
import { type ErrorHandler, toFriendlyErrorMessage, waitForError } from './errorResult'
import { logOnError } from './logOnError'

export const doNothing = noop
export const doNothingOnError = (): ErrorHandler => doNothing

const createLogOnError = (): ErrorHandler => logOnError

// The same form as the handlers that draw something: the hook gives a factory, the factory the handler.
export const useLogOnError = () => createLogOnError
export const useDoNothingOnError = () => doNothingOnError

export const useWaitForError = () => waitForError
export const useToFriendlyErrorMessage = () => toFriendlyErrorMessage
