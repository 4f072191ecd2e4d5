type RejectionTracker = {
  enablePromiseRejectionTracker?: (options: {
    allRejections: boolean
    onUnhandled: (id: number, error: unknown) => void
  }) => void
}

/** The platform's own handler still runs after a thrown error, and may end the app. */
export function onUncaughtError(listener: (error: unknown) => void) {
  const platformHandler = ErrorUtils.getGlobalHandler()
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    listener(error)
    platformHandler(error, isFatal)
  })

  // Outside development the platform is silent about a rejection that nobody handles.
  const engine: RejectionTracker | null | undefined = typeof HermesInternal === 'undefined' ? undefined : HermesInternal
  engine?.enablePromiseRejectionTracker?.({ allRejections: true, onUnhandled: (_, error) => listener(error) })
}
