import { createStandIn } from './stand-in/standIn'

type Field = string | null

type CardData = { holderName: Field; number: Field; cvc: Field; expiryMonth: Field; expiryYear: Field }

const standIn = createStandIn('adyen')

/** Card data as only the card processor can read it. What is unknown is null. */
export const encrypt = ({ holderName, number }: CardData, _publicKey: string) =>
  standIn.ask('encrypt', { holderName }, { succeed: () => `sim.encrypted.${number ? 'card' : 'code'}` })
