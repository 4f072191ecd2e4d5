// What item chats and direct conversations have in common.

export type ChatScreenState =
  'INITIALIZING' | 'ERRORED' | 'IDLE' | 'MANUAL_REFRESHING' | 'AUTOMATIC_REFRESHING' | 'PAGING' | 'POSTING'

export type ThreadState<Message> = {
  screenState: ChatScreenState
  /** What the user has written and not sent. */
  message?: string
  /** Newest first. */
  messages?: Message[]
  /** The next load replaces the list, whatever it holds. */
  messagesAreStale?: boolean
  hasPagingFailed?: boolean
  /** Why the thread is ERRORED. */
  error?: unknown
}

export function busyStateOf({ isPage, isManualRefresh }: { isPage: boolean; isManualRefresh?: boolean }) {
  if (isPage) return 'PAGING'
  return isManualRefresh ? 'MANUAL_REFRESHING' : 'AUTOMATIC_REFRESHING'
}

type Merged<Message> = { messages: Message[]; endsWithAnswer: boolean }

/** Both lists are newest first. Messages that don't touch are never joined: there may be a gap between them. */
export function mergeMessages<Message extends { id: string | number }>(
  held: Message[] = [],
  answer: Message[],
  timeOf: (message: Message) => number,
): Merged<Message> {
  const [newestHeld, oldestHeld, newestArrived] = [held[0], held.at(-1), answer[0]]
  const replaced = { messages: answer, endsWithAnswer: true }
  if (!newestHeld || !oldestHeld) return replaced
  if (!newestArrived) return { messages: held, endsWithAnswer: false }

  if (answer.some(({ id }) => id === newestHeld.id)) {
    const messages = join(answer, held)
    return { messages, endsWithAnswer: messages.length === answer.length }
  }
  if (held.some(({ id }) => id === newestArrived.id) || timeOf(newestArrived) < timeOf(oldestHeld)) {
    const messages = join(held, answer)
    return { messages, endsWithAnswer: messages.length > held.length }
  }
  return replaced
}

export function join<Message extends { id: string | number }>(newer: Message[], older: Message[]) {
  const ids = new Set(newer.map(({ id }) => id))
  return [...newer, ...older.filter(({ id }) => !ids.has(id))]
}

/** What was typed while a message was on its way stays. */
export const draftAfterSending = (draft = '', sent: string) =>
  draft.startsWith(sent) ? draft.slice(sent.length) : draft

export function faceOfThread(screenState: ChatScreenState) {
  if (screenState === 'INITIALIZING') return 'loading'
  return screenState === 'ERRORED' ? 'failed' : 'contents'
}
