import { useTranslation } from 'react-i18next'
import { backendNow } from '@/core/api/backendClock'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useInterval } from '@/core/format/useInterval'
import { FormerPrice, PriceText } from '@/core/money/PriceText'
import { TableCellText } from '@/design'
import type { Translate } from '@/locales/i18n'
import { api } from '@/schema/api'
import { toFirstName } from '@/util/text'
import { OfferExpirationSubText } from './RowParts'

type Offer = Pick<api.Offer, 'status' | 'type' | 'price' | 'lastUpdatedBy'>

const { Status, LastUpdatedBy } = api.Offer

export function offerLabelOf(t: Translate, offer: Offer | undefined) {
  if (offer?.status === Status.OFFER_TRANSACTION_ERROR) return undefined
  return t(offer?.type === api.Offer.Type.TYPE_PERSONAL_BUNDLE ? 'messages:offer-label-bundle' : 'messages:offer-label')
}

export function offerSubTextOf(t: Translate, { status }: Offer, expiry: number) {
  if (status === Status.OFFER_TRANSACTION_ERROR) return t('messages:team-vendaro')
  if (status === Status.OFFER_ACCEPTED) return t('messages:offer-accepted')
  if (status === Status.OFFER_DENIED) return t('messages:offer-declined')
  return <OfferExpirationSubText timestamp={expiry} />
}

type Props = {
  offer: Offer
  /** In milliseconds. */
  expiry: number
  isFromSelf: boolean
  respondent: string | undefined
  listPrice: number | undefined
}

export function OfferTitle({ offer, expiry, isFromSelf, respondent, listPrice }: Props) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const { status, lastUpdatedBy } = offer
  const price = formatCurrency(offer.price)
  const isOverdue = useInterval({ active: expiry > backendNow(), callback: (now) => expiry <= now })

  if (status === Status.OFFER_TRANSACTION_ERROR)
    return <TableCellText>{t('messages:offer-transaction-error')}</TableCellText>
  if (lastUpdatedBy === LastUpdatedBy.LAST_UPDATED_BY_UNKNOWN) return null

  const values = { price, name: toFirstName(respondent ?? '') || t('common:unknown-user') }
  const isOpen = status === Status.OFFER_PENDING || status === Status.OFFER_TO_LIKER_PENDING
  // Offers to likers run out without another message.
  if (status === Status.OFFER_EXPIRED || (isOpen && isOverdue))
    return <NamingTitle>{t(isFromSelf ? 'messages:offer-pending' : 'messages:they-offered', values)}</NamingTitle>
  if (status === Status.OFFER_ACCEPTED || status === Status.OFFER_DENIED) {
    const key =
      `messages:${isFromSelf ? 'you' : 'they'}-${status === Status.OFFER_ACCEPTED ? 'accepted' : 'denied'}-offer` as const
    return <NamingTitle>{t(key, values)}</NamingTitle>
  }
  if (!isOpen) return null

  const isViewerBuyer = isFromSelf === (lastUpdatedBy === LastUpdatedBy.LAST_UPDATED_BY_BUYER)
  const incoming = isViewerBuyer ? 'messages:buy-for' : 'messages:sell-for'
  return (
    <PriceText as={TableCellText}>
      {t(isFromSelf ? 'messages:offer-pending' : incoming, { price })}{' '}
      {isViewerBuyer && listPrice !== undefined && listPrice !== offer.price && (
        <FormerPrice typography="p3">{formatCurrency(listPrice)}</FormerPrice>
      )}
    </PriceText>
  )
}

/** A long name must not push the price out of sight. */
const NamingTitle = ({ children }: { children: string }) => <TableCellText numberOfLines={2}>{children}</TableCellText>
