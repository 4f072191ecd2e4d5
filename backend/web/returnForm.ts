/**
 * Holds the path and the body of the page that asks for a return. The button posts the token from
 * the address as a query parameter, without a body. Success hides the form, so that the request
 * can't be repeated without a reload, and the status line loses the red it has beside a visible
 * form. A refusal shows the server's message and keeps the form.
 */
export const RETURN_PAGE_PATH = '/returns/new'

/** Where "Return it" of a delivered order leads. The order's ticket follows the address's "#". */
export const RETURN_FORM = `
<style>
  button { width: 100%; height: 48px; border: 0; border-radius: 4px; background: #5356ee; color: #fff }
  button { font: 600 16px system-ui, sans-serif }
  form:not([hidden]) + p { color: #d4001a }
</style>
<form method="post">
  <p>Is the item damaged or not as described? Send it back with our label, and you get a full refund.</p>
  <button>Ask for a return</button>
</form>
<p role="status"></p>
<script type="module">
  const form = document.querySelector('form')
  const status = document.querySelector('[role=status]')
  form.addEventListener('submit', async (event) => {
    event.preventDefault()
    try {
      const query = new URLSearchParams({ token: location.hash.slice(1) })
      const headers = { Accept: 'application/json' }
      const response = await fetch('/v1/transaction/return/request?' + query, { method: 'POST', headers })
      const { message } = await response.json()
      form.hidden = response.ok
      status.textContent = response.ok ? 'We’ve told the seller. Your order shows what comes next.' : message
    } catch {
      status.textContent = 'That didn’t work. Please try again.'
    }
  })
</script>`
