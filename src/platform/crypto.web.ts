export const getRandomBytes = (count: number) => crypto.getRandomValues(new Uint8Array(count))

// `crypto.randomUUID` is missing on a page that another machine serves over plain HTTP.
export const randomUUID = () =>
  '10000000-1000-4000-8000-100000000000'.replace(/[018]/g, (digit) => {
    const [random = 0] = getRandomBytes(1)
    return (Number(digit) ^ (random & (15 >> (Number(digit) / 4)))).toString(16)
  })

export async function sha256(text: string) {
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text))
  return Array.from(new Uint8Array(digest), (byte) => byte.toString(16).padStart(2, '0')).join('')
}
