import type { DeviceContact, EmailEntry, PhoneEntry } from '@/platform/contacts'

export type ContactEntry = EmailEntry | PhoneEntry
export type ContactListRow = { key: string; name: string; contact: ContactEntry }

export const addressOf = (contact: ContactEntry) => ('email' in contact ? contact.email : contact.number)

export const dialable = (number: string) => number.replace(/[^\d+]/g, '')

export function buildContactDetails(contact: ContactEntry) {
  const { label } = contact
  return label && label !== 'unknown' ? `${addressOf(contact)} · ${label}` : addressOf(contact)
}

/** One row for each address and each number. */
export const toContactRows = (contacts: DeviceContact[]): ContactListRow[] =>
  contacts.flatMap(({ name = '', emails, phoneNumbers }, index) =>
    [...emails, ...phoneNumbers].map((contact, place) => ({ key: `${index} ${place}`, name, contact })),
  )

export function searchContactRows(rows: ContactListRow[], query: string) {
  const wanted = query.trim().toLowerCase()
  // A number is found however it is spaced.
  const digits = /^[\d\s()+.-]+$/.test(wanted) && dialable(wanted)
  return rows.filter(
    ({ name, contact }) =>
      `${name}\n${addressOf(contact)}`.toLowerCase().includes(wanted) ||
      (digits && 'number' in contact && dialable(contact.number).includes(digits)),
  )
}
