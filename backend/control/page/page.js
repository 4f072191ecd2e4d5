/**
 * Polls the development backend and draws its answers as a page of controls. `refresh` is the path
 * for data: it asks for state, users and the log of the current tab at once, then hands each
 * answer to a draw function. A control button goes through `act`, which posts a command, shows the
 * outcome and refreshes. The user menu is shared state: `drawUsers` has to run before the orders
 * are drawn and the payouts asked for, because both read its value. The code at the end fills the
 * fault form, draws once and starts the polling.
 */
const SHOWN_ENTRIES = 200
const DURATIONS = { 'An hour': 3600, 'A day': 86400, 'A week': 604800 }
const DEMANDS = {
  USER_SUSPENDED: 'Suspend',
  USER_AGREEMENT_CONSENT_REQUIRED: 'Ask for consent',
  CIP_REQUIRED: 'Identity check',
  CARD_VERIFICATION_REQUIRED: 'Card check',
}
const ID_VERDICTS = ['passed', 'unreadable', 'doubtful', 'failed']
/**
 * Keyed by the payout's present state. A state without an entry gets no buttons, while a
 * `processing` payout offers "stopped" and "declined".
 */
const PAYOUT_VERDICTS = { pending: ['stopped'], processing: ['stopped', 'declined'], done: ['declined', 'returned'] }
const ITEM_VERDICTS = { approved: 'Approve', 'more-photos': 'Ask for photos', rejected: 'Reject' }

const byId = (id) => document.getElementById(id)
const faultForm = byId('fault')
/**
 * Element id to the JSON text that the element was last drawn from. `draw` compares against it and
 * keeps it up to date.
 */
const drawn = new Map()
/**
 * A key of `LOGS`. In lower case it is also the path from which `refresh` fetches that log.
 */
let tab = 'Requests'
let noticeTimer

/**
 * Sets DOM properties, not attributes, which is why callers pass `className` and a function as
 * `onclick`. A string child becomes a text node, so markup in names or log texts is shown and not
 * interpreted.
 */
function element(tag, properties, ...children) {
  const made = Object.assign(document.createElement(tag), properties)
  made.append(...children)
  return made
}

/**
 * Resolves to the decoded answer. An error status turns into an `Error` with the backend's
 * message, which `act` shows as the notice.
 */
async function post(path, input = {}) {
  const headers = { 'Content-Type': 'application/json' }
  const response = await fetch(`/dev/${path}`, { method: 'POST', headers, body: JSON.stringify(input) })
  const output = await response.json()
  if (!response.ok) throw new Error(output.message)
  return output
}

function notify(text) {
  Object.assign(byId('notice'), { hidden: false, textContent: text })
  // A second notice starts the 2.5 seconds anew. Without this the timer of the first would hide
  // the second too early.
  clearTimeout(noticeTimer)
  noticeTimer = setTimeout(() => Object.assign(byId('notice'), { hidden: true }), 2500)
}

async function act(path, input) {
  try {
    await post(path, input)
    notify('Done')
  } catch (error) {
    notify(error.message)
  }
  // Runs after a failure too, so that the page shows what the backend really holds.
  await refresh()
}

const button = (label, onclick, isChosen = false) =>
  element('button', { type: 'button', className: isChosen ? 'chosen' : '', onclick }, label)
const action = (label, path, input, isChosen) => button(label, () => act(path, input), isChosen)
const options = (pairs) => pairs.map(([value, label]) => new Option(label, value))

/** Draws only after a change, so that focus and open menus survive the polling. */
function draw(id, data, toChildren) {
  // `toChildren` runs only if this text differs from the last one. Whatever the children depend on
  // must therefore be part of `data`, or a change in it alone won't show.
  const text = JSON.stringify(data)
  if (drawn.get(id) === text) return
  drawn.set(id, text)
  byId(id).replaceChildren(...toChildren(data))
}

function drawState(state) {
  draw('maintenance', state.isInMaintenance, (isOn) => [
    action('Off', 'maintenance', { isOn: false }, !isOn),
    action('On', 'maintenance', { isOn: true }, isOn),
  ])
  draw('flags', state.flagSet, (chosen) =>
    ['A', 'B'].map((set) => action(`Set ${set}`, 'flags', { set, overrides: {} }, set === chosen)),
  )
  draw('token', state.isNextTokenShort, (isShort) => [action('59 minutes left', 'short-token', {}, isShort)])
  // A fault holds only the fields that were filled in, so the defaults stand for the rest: no path
  // shows as "*", and no `times` as "always".
  draw('faults', state.faults, (faults) =>
    faults.map(({ method = '', path = '*', kind, code = '', times }) => {
      const what = `${method} ${path}: ${state.faultKinds[kind]} ${code}`
      return element('div', { className: 'row' }, element('span', {}, what), times ? `${times}×` : 'always')
    }),
  )
}

function drawUsers({ users, samplePassword }) {
  const select = byId('user')
  // Falls back to the first user while the menu is still empty, or when the chosen email is no
  // longer in the list.
  const user = users.find(({ email }) => email === select.value) ?? users[0]
  const choices = users.map(({ email, name }) => [email, `${email} · ${name}`])
  draw('password', samplePassword, (password) => [password])
  draw('user', choices, options)
  // Redrawing the menu replaces its options and with them the selection, so the user is selected
  // again after every draw.
  select.value = user.email
  draw('user-facts', user, ({ photo, id, purpose }) => [
    photo ? element('img', { src: photo, alt: '' }) : '',
    [purpose, `id ${id}`].filter(Boolean).join(' · '),
  ])
  draw('user-buttons', user, ({ email, demands }) => [
    ...Object.entries(DEMANDS).map(([demand, label]) =>
      action(label, 'users/demand', { email, demand }, demands.includes(demand)),
    ),
    action('Lift all', 'users/lift-demands', { email }),
    action('Expire PayPal and Venmo', 'payment/expire-accounts', { email }),
    action('End sessions', 'users/end-sessions', { email }),
    ...ID_VERDICTS.map((verdict) => action(`ID ${verdict}`, 'users/id-verdict', { email, verdict })),
  ])
}

function drawAuthentications(waiting) {
  const toRow = ({ id: itemId, name, photos }) => {
    const links = Object.values(photos).map((href, index) => element('a', { href, target: '_blank' }, ` ${index + 1}`))
    const verdicts = Object.entries(ITEM_VERDICTS).map(([verdict, label]) =>
      action(label, 'authentications/verdict', { itemId, verdict }),
    )
    return element('div', { className: 'row' }, element('span', {}, name, ...links), element('span', {}, ...verdicts))
  }
  draw('authentications', waiting, (items) =>
    items.length > 0 ? items.map(toRow) : [element('p', {}, 'No item waits for a verdict.')],
  )
}

/** What the carrier, or a buyer on the web site, can do next: a label, the step and what the scales show. */
function orderMoves({ state, stateBefore, returnAddress }) {
  // An order that was ready when its cancellation was requested can still be scanned. The optional
  // third value travels as `weighedOunces`; where it is missing, JSON leaves the field out.
  if (state === 'ready' || (state === 'cancel_requested' && stateBefore === 'ready'))
    return [
      ['Scanned', 'ship'],
      ['Scanned, too heavy', 'ship', 200],
    ]
  if (state === 'shipped') return [['Delivered', 'deliver']]
  // A delivered order that came back from `return_requested` fails this test and falls through to
  // the last line, which offers the scan of the return.
  if (state === 'delivered' && stateBefore !== 'return_requested') return [['Return asked for', 'requestReturn']]
  // A parcel can be on its way although the return was withdrawn.
  return state === 'delivered' || (state === 'return_requested' && returnAddress) ? [['Scanned', 'shipReturn']] : []
}

function drawPayouts(payouts) {
  const toRow = ({ id, kind, state, amount }) => {
    const verdicts = (PAYOUT_VERDICTS[state] ?? []).map((verdict) =>
      action(verdict, 'payouts/verdict', { id, verdict }),
    )
    // Amounts are in cents: 1250 shows as $12.50.
    const text = `$${(amount / 100).toFixed(2)} · ${kind} · ${state}`
    return element('div', { className: 'row' }, element('span', {}, text), element('span', {}, ...verdicts))
  }
  draw('payouts', payouts, () => (payouts.length > 0 ? payouts.map(toRow) : [element('p', {}, 'No payouts yet.')]))
}

function drawOrders(orders, { users }) {
  // The menu holds an email but orders carry ids, so the id is looked up first. The list then has
  // both what this user bought and what they sold.
  const userId = users.find(({ email }) => email === byId('user').value)?.id
  const own = orders.filter(({ buyerId, sellerId }) => buyerId === userId || sellerId === userId)
  draw('orders', own, () =>
    own.map((order) => {
      const moves = orderMoves(order).map(([label, step, weighedOunces]) =>
        action(label, 'orders/move', { id: order.id, step, weighedOunces }),
      )
      const text = `${order.name} · ${order.itemId} · ${order.state.replace('_', ' ')}`
      return element('div', { className: 'row' }, element('span', {}, text), element('span', {}, ...moves))
    }),
  )
}

/**
 * No status yet gives "waiting", 0 gives "broken", and a status such as 404 is shown as it is.
 */
const statusText = (status) => (status === undefined ? 'waiting' : status || 'broken')

/** Each gives the time in milliseconds and the four cells of a row. */
const LOGS = {
  Requests: ({ time, method, path, userId, status }, emailOf) => [
    time,
    method,
    path,
    emailOf(userId),
    statusText(status),
  ],
  // `created` is in seconds, so it is multiplied to match the milliseconds that `toRow` hands to
  // `Date`. Requests are stamped in milliseconds already.
  Events: ({ created, eventId, userId }, emailOf) => [created * 1000, 'event', eventId, emailOf(userId), ''],
  Outbox: ({ created, channel, text, recipient, code }) => [created * 1000, channel, text, recipient, code ?? ''],
  Reports: ({ created, reason, itemId, userId }, emailOf) => [
    created * 1000,
    'report',
    `${reason} ${itemId}`,
    emailOf(String(userId)),
    '',
  ],
}

function drawLog(name, entries, users) {
  // Compares ids as text, so a caller with a numeric id has to convert it first, as `Reports`
  // does. An unknown or missing user gives an empty cell.
  const emailOf = (userId) => users.find(({ id }) => String(id) === userId)?.email ?? ''
  const filter = byId('filter').value.toLowerCase()
  // Filters before cutting to the last 200, so that an older match is still found. The time is
  // left out of the search, and the end of the list comes out on top.
  const rows = entries
    .map((entry) => ({ entry, cells: LOGS[name](entry, emailOf) }))
    .filter(({ cells }) => cells.slice(1).join(' ').toLowerCase().includes(filter))
    .slice(-SHOWN_ENTRIES)
    .reverse()
  // Has to be read before the rows are replaced. An open row is recognised by its whole JSON text,
  // so a row whose entry has changed since, say by getting its status, is drawn closed.
  const opened = new Set([...document.querySelectorAll('details[open] pre')].map((pre) => pre.textContent))

  function toRow({ entry, cells: [time, ...cells] }) {
    const json = JSON.stringify(entry, null, 2)
    // A request that still waits has no status; `undefined >= 400` is false, so it isn't marked as
    // failed.
    const className = entry.status === 0 || entry.status >= 400 ? 'failed' : ''
    const spans = [new Date(time).toLocaleTimeString('en-GB'), ...cells].map((cell) => element('span', {}, cell))
    const summary = element('summary', { className }, ...spans)
    return element('details', { open: opened.has(json) }, summary, element('pre', {}, json))
  }

  draw('tabs', name, () => Object.keys(LOGS).map((label) => button(label, () => showTab(label), label === name)))
  draw('entries', rows, () => (rows.length > 0 ? rows.map(toRow) : [element('p', {}, 'Nothing here yet.')]))
}

function showTab(name) {
  tab = name
  refresh()
}

async function refresh() {
  // The tab can change while the answers are on their way. Keeping the name lets the check below
  // drop entries that belong to the tab left behind, which the formatter of the new tab couldn't
  // read.
  const name = tab
  try {
    const [state, people, entries] = await Promise.all([post('state'), post('users'), post(name.toLowerCase())])
    drawState(state)
    drawUsers(people)
    drawAuthentications(await post('authentications'))
    drawOrders(await post('orders'), people)
    // Comes after `drawUsers`, which fills the menu; on the first run there would be no email to
    // send before that.
    drawPayouts(await post('payouts', { email: byId('user').value }))
    if (name === tab) drawLog(name, entries, people.users)
  } catch {
    notify('The backend doesn’t answer.')
  }
}

function showFaultFields() {
  for (const label of faultForm.querySelectorAll('[data-kind]')) {
    label.hidden = label.dataset.kind !== faultForm.elements.kind.value
    // `FormData` skips disabled controls, so a value typed for one kind of fault isn't sent with
    // another.
    label.control.disabled = label.hidden
  }
}

function onSubmit(form, handle) {
  form.onsubmit = (event) => {
    event.preventDefault()
    // Drops empty fields, so that an optional one arrives as missing and not as an empty string.
    handle(Object.fromEntries([...new FormData(form)].filter(([, value]) => value !== '')))
  }
}

// Form values are text: "3" becomes 3, while a missing field stays `undefined` and is left out of
// the JSON.
onSubmit(faultForm, ({ times, milliseconds, ...fault }) =>
  act('faults', { ...fault, times: times && Number(times), milliseconds: milliseconds && Number(milliseconds) }),
)
// Dollars become whole cents. The rounding is needed because 19.99 * 100 comes out slightly below
// 1999.
onSubmit(byId('listing'), ({ name, dollars }) =>
  act('items/list', { seller: byId('user').value, name, price: Math.round(dollars * 100) }),
)
byId('time').append(...Object.entries(DURATIONS).map(([label, seconds]) => action(label, 'time', { seconds })))
byId('fault-buttons').append(action('Release answers', 'faults/release'), action('Clear all', 'faults/clear'))
byId('reset').onclick = () => confirm('Throw away all changes and bring the sample data back?') && act('reset')
byId('clear-logs').onclick = () => act('logs/clear')
byId('user').onchange = refresh
byId('filter').oninput = refresh

const { faultKinds, errorCodes } = await post('state')
const { method, kind, code } = faultForm.elements
// "Any" has an empty value, which `onSubmit` drops, so such a fault is sent without a method.
method.append(new Option('Any', ''), ...['GET', 'POST', 'PUT', 'DELETE'].map((name) => new Option(name)))
kind.append(...options(Object.entries(faultKinds)))
code.append(...errorCodes.map((name) => new Option(name)))
kind.onchange = showFaultFields
showFaultFields()
await refresh()
setInterval(refresh, 1500)
