import { beginInteraction } from './interactions'
import { withTimeout } from './withTimeout'

/** Work that waits for interactions waits for this step too, at most for the time limit. */
export async function runInteraction<T>(step: () => Promise<T>, timeLimit = 1000) {
  const interaction = beginInteraction()
  try {
    return await withTimeout(step(), timeLimit)
  } finally {
    interaction.end()
  }
}
