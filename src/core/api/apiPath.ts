function toSegment(value: string | number) {
  const segment = String(value)
  if (['', '.', '..'].includes(segment)) throw new Error(`'${segment}' cannot be part of a request path`)
  return encodeURIComponent(segment)
}

/** Tag for request paths: whatever a value holds, it stays one segment. */
export const apiPath = (literals: TemplateStringsArray, ...values: (string | number)[]) =>
  String.raw({ raw: literals }, ...values.map(toSegment))
