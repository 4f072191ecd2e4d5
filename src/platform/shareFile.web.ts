import type { SharedFile } from './shareFile'

const SHOWN_TYPES = /^(image\/(png|jpeg|gif)|application\/pdf)$/

/** Opens the file in a new tab, where it can be saved and printed. A type that could run scripts is only downloaded. */
export async function shareFile({ type, base64 }: SharedFile) {
  const bytes = Uint8Array.from(atob(base64), (character) => character.charCodeAt(0))
  const blob = new Blob([bytes], { type: SHOWN_TYPES.test(type) ? type : 'application/octet-stream' })
  if (!window.open(URL.createObjectURL(blob), '_blank')) throw new Error('The browser did not open a tab')
}
