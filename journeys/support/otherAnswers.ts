import type { Message, MessageClass } from '../../src/schema/api.ts'
import type { App } from './app.ts'

/** Changes answers on their way to the app, into what another backend might say. */
export const changeAnswers = <Answer extends Message>(
  { page }: App,
  url: string | RegExp,
  messageClass: MessageClass<Answer>,
  change: (answer: Answer, method: string) => void,
) =>
  page.route(url, async (route) => {
    const response = await route.fetch()
    if (!response.ok()) return route.fulfill({ response })
    const answer = messageClass.decode(await response.body())
    change(answer, route.request().method())
    await route.fulfill({ response, body: Buffer.from(messageClass.encode(answer).finish()) })
  })
