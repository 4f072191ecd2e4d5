/*
 * Reaches the inbox and a chat, writes in it and reads it back. The locators search the page only
 * when they are used, so one can be made before its screen is open.
 */
import { testIDs } from '../../src/design/testIDs.ts'
import type { App } from './app.ts'
import { button } from './find.ts'
import { bottomTab } from './navigation.ts'

export const ANA_ID = '1001'

export const chatPath = (itemId: string, guestId = ANA_ID) => `/chat?item_id=${itemId}&guest_id=${guestId}`

export const composer = ({ page }: App) => page.getByRole('textbox', { name: 'Write a message' })

export const messageList = ({ page }: App) =>
  page.getByTestId(testIDs.chatScreen.messageList.ID).filter({ visible: true })

/**
 * A string has to match the whole text of an element. A pattern may match a part of it, whatever
 * `exact` says.
 */
export const said = (app: App, text: string | RegExp) => messageList(app).getByText(text, { exact: true })

export async function write(app: App, text: string) {
  await composer(app).fill(text)
  await button(app, 'Send').click()
}

export const messagesTab = ({ page }: App) => page.getByRole('tab', { name: /^Messages/ })

export async function openMessages(app: App) {
  await bottomTab(app, 'Inbox').click()
  await messagesTab(app).click()
}

export const inboxRow = ({ page }: App, text: string | RegExp) => page.getByRole('button').filter({ hasText: text })

/** Scrolls from the newest message to "No. 1", through all pages, and answers the numbered texts in their order. */
export async function readNumberedMessages(app: App) {
  const texts: string[] = []
  // Texts are gathered newest first and turned around at the end. Whole entries are compared, so
  // "No. 10" does not end the loop.
  while (!texts.includes('No. 1')) {
    const mounted = await messageList(app).evaluate(async (list) => {
      const mounted = list.textContent.match(/No\. \d+/g) ?? []
      list.scrollTop += list.clientHeight
      // Gives the list a few frames to mount what the scroll has brought near, before the next
      // round reads it.
      for (let frame = 0; frame < 4; frame++) await new Promise(requestAnimationFrame)
      return [...mounted]
    })
    // Two rounds may overlap, and the next line drops what is known. A repeat within one round
    // means that the list itself holds the message twice.
    if (new Set(mounted).size < mounted.length) throw new Error(`A message stands twice: ${mounted}`)
    texts.push(...mounted.filter((text) => !texts.includes(text)))
  }
  return texts.reverse()
}
