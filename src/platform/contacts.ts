/*
 * Reads the device's contacts and reshapes them into the app's own types, so callers don't depend
 * on the library's.
 */
import { Contact, ContactField, getPermissionsAsync, requestPermissionsAsync } from 'expo-contacts'

export type ContactsPermission = 'undetermined' | 'denied' | 'granted'
export type EmailEntry = { email: string; label?: string }
export type PhoneEntry = { number: string; label?: string }
export type DeviceContact = { name?: string; emails: EmailEntry[]; phoneNumbers: PhoneEntry[] }

export const deviceContacts = {
  getPermission: async (): Promise<ContactsPermission> => (await getPermissionsAsync()).status,

  requestPermission: async (): Promise<ContactsPermission> => (await requestPermissionsAsync()).status,

  // This doesn't ask for permission itself; that is left to `requestPermission`.
  async getAll(): Promise<DeviceContact[]> {
    const found = await Contact.getAllDetails([
      ContactField.FULL_NAME,
      ContactField.EMAILS,
      ContactField.PHONES,
    ] as const)
    // A null name becomes undefined. Entries without an address or number are dropped, so two
    // emails of which one is empty give a list of one, and a contact may end up with empty lists.
    return found.map(({ fullName, emails, phones }) => ({
      name: fullName ?? undefined,
      emails: emails.flatMap(({ address, label }) => (address ? [{ email: address, label }] : [])),
      phoneNumbers: phones.flatMap(({ number, label }) => (number ? [{ number, label }] : [])),
    }))
  },
}
