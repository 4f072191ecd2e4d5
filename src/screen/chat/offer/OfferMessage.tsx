import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { spacings } from '@/design'
import { api } from '@/schema/api'
import { IncomingMessage, OutgoingMessage } from '../messages/MessageFrame'
import type { MessageProps } from '../thread/MessageList'
import { IncomingOfferToLikers } from './IncomingOfferToLikers'
import { IncomingPendingOffer } from './IncomingPendingOffer'
import {
  CheckOrderStatusFooter,
  EarningLabel,
  ExpirationLabel,
  NeedHelpButton,
  TextAndPriceBalloon,
  TransactionFailedFooter,
} from './OfferParts'
import { expiryOf, offerOf, useOfferStanding, useRecipientName } from './offerHooks'

type Props = MessageProps<api.ChatMessage>

const { Status } = api.Offer

const answers = new Map<api.Offer.Status, { isAccepted: boolean; Footer?: typeof CheckOrderStatusFooter }>([
  [Status.OFFER_ACCEPTED, { isAccepted: true, Footer: CheckOrderStatusFooter }],
  [Status.OFFER_TRANSACTION_ERROR, { isAccepted: true, Footer: TransactionFailedFooter }],
  [Status.OFFER_DENIED, { isAccepted: false }],
])

export function IncomingOfferMessage(props: Props) {
  const { t } = useTranslation()
  const name = useRecipientName()
  const { status, price } = offerOf(props.message)
  if (status === Status.OFFER_PENDING) return <IncomingPendingOffer {...props} />
  if (status === Status.OFFER_TO_LIKER_PENDING) return <IncomingOfferToLikers {...props} />

  const answer = answers.get(status)
  if (!answer) return null
  const text = t(`chat:offer.incoming.${answer.isAccepted ? 'they-accepted' : 'offer-declined'}`, { name })
  return (
    <IncomingMessage
      {...props}
      reportable={false}
      content={<TextAndPriceBalloon kind="incoming" text={text} price={price} />}
      footer={answer.Footer && <answer.Footer />}
    />
  )
}

export function OutgoingOfferMessage(props: Props) {
  const { t } = useTranslation()
  const { status, price } = offerOf(props.message)
  if (status === Status.OFFER_PENDING || status === Status.OFFER_TO_LIKER_PENDING)
    return <OutgoingPendingOffer {...props} />

  const answer = answers.get(status)
  if (!answer) return null
  const text = t(`chat:offer.outgoing.${answer.isAccepted ? 'you-accepted' : 'you-declined'}`)
  return (
    <OutgoingMessage
      {...props}
      content={<TextAndPriceBalloon kind="outgoing" text={text} price={price} />}
      footer={answer.Footer && <answer.Footer />}
    />
  )
}

function OutgoingPendingOffer(props: Props) {
  const { t } = useTranslation()
  const { offer, isOpen, isExpired } = useOfferStanding(props.message)
  const footer = (
    <View style={styles.footer}>
      <ExpirationLabel timestamp={expiryOf(offer)} isExpired={isExpired} />
      <EarningLabel offer={offer} />
      <NeedHelpButton />
    </View>
  )
  return (
    <OutgoingMessage
      {...props}
      content={<TextAndPriceBalloon kind="outgoing" text={t('chat:offer.outgoing.you-offered')} price={offer.price} />}
      footer={(isOpen || isExpired) && footer}
    />
  )
}

const styles = StyleSheet.create({
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: spacings.tiny,
  },
})
