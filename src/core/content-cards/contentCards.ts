import { isNonNullObject } from '@/util/values'

export const ContentCardType = { Classic: 'Classic', Banner: 'Banner', Captioned: 'Captioned' } as const

export const isValidContentCard = (card: unknown) =>
  isNonNullObject(card) &&
  typeof card.id === 'string' &&
  Object.values<unknown>(ContentCardType).includes(card.type) &&
  typeof card.created === 'number' &&
  (card.updated === undefined || typeof card.updated === 'number')
