import { createNavigationContainerRef, type ParamListBase } from '@react-navigation/native'

export const navigationContainerRef = createNavigationContainerRef<ParamListBase>()

export function whenNavigationIsReady(task: () => void) {
  if (navigationContainerRef.isReady()) return task()
  const stopListening = navigationContainerRef.addListener('ready', () => {
    stopListening()
    task()
  })
}
