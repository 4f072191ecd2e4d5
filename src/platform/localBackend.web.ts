declare global {
  /** Set before the app loads by tests, which run a backend of their own on a free port. */
  var LOCAL_BACKEND_ORIGIN: string | undefined
}

export const localBackendOrigin = () =>
  globalThis.LOCAL_BACKEND_ORIGIN ?? `http://${globalThis.location?.hostname ?? 'localhost'}:4000`
