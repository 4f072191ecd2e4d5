import { expect, test, vi } from 'vitest'
import { createStore } from '@/app/createStore'
import { createAsyncThunk } from './createAsyncThunk'
import { withErrorHandler } from './hooks'
import { runWithAutoCleanup } from './runWithAutoCleanup'

const neverAnswers = createAsyncThunk('test/neverAnswers', () => new Promise(() => {}))

test('the clean-up aborts what runs and what comes late, and no error handler hears of it', async () => {
  const onError = vi.fn()
  const ownCleanUp = vi.fn()
  const outcomes: Promise<unknown>[] = []
  let load = () => {}

  const cleanUp = runWithAutoCleanup(withErrorHandler(createStore().dispatch), ({ dispatchWAC }) => {
    load = () => void outcomes.push(dispatchWAC(neverAnswers(), onError))
    load()
    return ownCleanUp
  })
  cleanUp()
  load()

  const rejected = { type: neverAnswers.rejected.type }
  expect(await Promise.all(outcomes)).toMatchObject([rejected, rejected])
  expect(ownCleanUp).toHaveBeenCalledOnce()
  expect(onError).not.toHaveBeenCalled()
})
