import type { restartOnChangeElsewhere as onPhone } from './otherWindows'

export const restartOnChangeElsewhere: typeof onPhone = (key, read) => {
  window.addEventListener('storage', ({ key: changedKey, oldValue, newValue }) => {
    const isCleared = changedKey === null
    if (isCleared || (changedKey === key && read(oldValue ?? '') !== read(newValue ?? ''))) window.location.reload()
  })
}
