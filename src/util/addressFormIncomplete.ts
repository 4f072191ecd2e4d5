/**
 * An address form is incomplete without zip code components or with an empty text; a blank counts
 * as filled.
 */
type AddressForm = Record<'firstName' | 'lastName' | 'address1' | 'city' | 'state', string> & {
  zipCodeComponents: object | undefined
}

export const addressFormIncomplete = ({ firstName, lastName, address1, city, state, zipCodeComponents }: AddressForm) =>
  !zipCodeComponents || [firstName, lastName, address1, city, state].includes('')
