/** A frame cannot refuse the loads of its page, so every page gets a tab of its own. */
export const canEmbedPages = false

export async function openBrowser(url: string) {
  window.open(url, '_blank', 'noopener')
}
