/**
 * Being async, it rejects rather than throws where the browser offers no `navigator.clipboard`.
 */
export const copyToClipboard = async (text: string) => navigator.clipboard.writeText(text)
