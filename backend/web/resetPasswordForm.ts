/**
 * Holds the path and the body of the page where a new password is chosen. The script takes over
 * the submit and posts both typed passwords as JSON, together with the token from the address. It
 * doesn't compare the two itself; a refusal is shown in the words of the server's message, and the
 * form stays for another try. Success hides the form, which also takes the red off the status
 * line, because the style colours only a paragraph that follows a visible form.
 */
export const RESET_PAGE_PATH = '/password/reset'

/** Where the link of a reset e-mail leads. The token follows the address's "#". */
export const RESET_PASSWORD_FORM = `
<style>
  label { display: block; margin-top: 24px; font-size: 14px; font-weight: 600 }
  input, button { box-sizing: border-box; width: 100%; height: 48px; font: 16px system-ui, sans-serif }
  input { border: 0; border-bottom: 1px solid #cdced2 }
  button { margin-top: 24px; border: 0; border-radius: 4px; background: #5356ee; color: #fff; font-weight: 600 }
  form:not([hidden]) + p { color: #d4001a }
</style>
<form method="post">
  <label>New password <input name="password" type="password" autocomplete="new-password" required></label>
  <label>Repeat it <input name="passwordConfirmation" type="password" autocomplete="new-password" required></label>
  <button>Save password</button>
</form>
<p role="status"></p>
<script type="module">
  const form = document.querySelector('form')
  const status = document.querySelector('[role=status]')
  form.addEventListener('submit', async (event) => {
    event.preventDefault()
    try {
      const response = await fetch('/v1/password/reset/update', {
        method: 'POST',
        headers: { 'Content-Type': 'application/json', Accept: 'application/json' },
        body: JSON.stringify({ ...Object.fromEntries(new FormData(form)), token: location.hash.slice(1) }),
      })
      const { message } = await response.json()
      form.hidden = response.ok
      status.textContent = response.ok
        ? 'Your password has been changed. Sign in with it in the app. If you had saved a bank account or debit card for payouts, add it again before your next transfer.'
        : message
    } catch {
      status.textContent = 'That didn’t work. Please try again.'
    }
  })
</script>`
