export class TimeoutError extends Error {
  override name = 'TimeoutError'
}

/** The user left a flow of the phone or of another app. It is no failure, so no error handler sees it. */
export class UserCancelledError extends Error {
  override name = 'UserCancelledError'
}

export class VenmoNotInstalledError extends Error {
  override name = 'VenmoNotInstalledError'
}
