/**
 * Holds the path and the body of the page that verifies an email address: its script posts the
 * token as soon as it runs, then shows a fixed success text or the server's message.
 */
export const CONFIRM_EMAIL_PATH = '/email/confirm'

/** Where the link of a verification e-mail leads. The token follows the address's "#". */
export const CONFIRM_EMAIL_PAGE = `
<p role="status">One moment…</p>
<script type="module">
  const status = document.querySelector('[role=status]')
  try {
    const query = new URLSearchParams({ token: location.hash.slice(1) })
    const headers = { Accept: 'application/json' }
    const response = await fetch('/v1/email_confirmation?' + query, { method: 'POST', headers })
    const { message } = await response.json()
    status.textContent = response.ok ? 'Your email address is verified. You can go back to the app.' : message
  } catch {
    status.textContent = 'That didn’t work. Please reload this page.'
  }
</script>`
