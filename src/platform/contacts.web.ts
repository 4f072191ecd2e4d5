import { buildSettings } from './buildSettings'
import type { ContactsPermission, DeviceContact, deviceContacts as phoneContacts } from './contacts'
import { createStandIn } from './stand-in/standIn'

const SAMPLE_CONTACTS: DeviceContact[] = [
  {
    name: 'Mia Lopez',
    emails: [{ email: 'mia@example.com', label: 'home' }],
    phoneNumbers: [{ number: '(628) 555-0142', label: 'mobile' }],
  },
  { name: 'Cora Lindqvist', emails: [{ email: 'cora@example.com' }], phoneNumbers: [] },
  { name: 'Theo Grant', emails: [], phoneNumbers: [{ number: '+1 628 555 0177', label: 'unknown' }] },
  { name: 'aunt June', emails: [{ email: 'june@example.com', label: 'work' }], phoneNumbers: [] },
]

const standIn = createStandIn('contacts')
let permission: ContactsPermission = 'undetermined'

function answer(given: ContactsPermission) {
  permission = given
  return given
}

/** A browser has no address book. */
export const deviceContacts: typeof phoneContacts = {
  getPermission: () => standIn.ask('getPermission', undefined, { succeed: () => permission }),

  requestPermission: () =>
    standIn.ask('requestPermission', undefined, { succeed: () => answer('granted'), refuse: () => answer('denied') }),

  getAll: () =>
    standIn.ask('getAll', undefined, { succeed: () => (buildSettings.ENVIRONMENT === 'dev' ? SAMPLE_CONTACTS : []) }),
}
