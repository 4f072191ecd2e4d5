export function readLocalization() {
  const { locale, timeZone } = new Intl.DateTimeFormat().resolvedOptions()
  return { locale, timezone: timeZone }
}
