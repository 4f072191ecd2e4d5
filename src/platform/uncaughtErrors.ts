/** The platform's own handler still runs afterwards, and may end the app. */
export function onUncaughtError(listener: (error: unknown) => void) {
  const platformHandler = ErrorUtils.getGlobalHandler()
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    listener(error)
    platformHandler(error, isFatal)
  })
}
