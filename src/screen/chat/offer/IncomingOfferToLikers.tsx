import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import {
  colors,
  Image,
  maxFontSizeMultipliers,
  PlatformPressable,
  type PlatformPressableProps,
  spacings,
  TaggedText,
  Text,
  testIDs,
} from '@/design'
import type { api } from '@/schema/api'
import { illegalState, throwError } from '@/util/illegalState'
import { BALLOON_RADIUS, Balloon } from '../messages/Balloon'
import { IncomingMessage } from '../messages/MessageFrame'
import { useChat, useOpenChatModal } from '../state/chatHooks'
import type { MessageProps } from '../thread/MessageList'
import { ExpirationLabel } from './OfferParts'
import { expiryOf, useCanMakeOffer, useIncomingOfferLogic } from './offerHooks'

const ids = testIDs.chatScreen
const source = { additionalSources: ['IncomingOfferToLikers'], numberOfPreviousScreensToTrack: 2 }

export function IncomingOfferToLikers({ message, style }: MessageProps<api.ChatMessage>) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const openModal = useOpenChatModal()
  const canMakeOffer = useCanMakeOffer()
  const item = useChat((chat) => chat.item) ?? throwError(illegalState('IncomingOfferToLikers.tsx'))
  const { offer, isValid, isExpired, canAccept, recipientName, onAcceptPress } = useIncomingOfferLogic({ message })

  const card = (
    <View testID={ids.offerToLikers.ID} style={styles.card}>
      <PlatformPressable
        useForeground
        accessibilityRole="imagebutton"
        accessibilityLabel={item.name}
        onPress={() => navigation.push('ItemDetail', { itemId: item.id, source })}
      >
        <Image source={{ uri: item.photoUrl }} urlTemplate="thumbnail" style={styles.photo} />
      </PlatformPressable>
      <View style={styles.titleBar}>
        <Text typography="p3" color="white" numberOfLines={1}>
          {t('chat:offer.incoming.exclusive-offer-from', { name: recipientName })}
        </Text>
      </View>
      <Balloon kind="incoming" style={styles.balloon}>
        <Text typography="h4" testID={ids.offerAmount.ID} style={styles.price}>
          {formatCurrency(offer.price)}
        </Text>
        <View style={styles.buttons}>
          <CardButton
            title={t('offer:counter')}
            disabled={!isValid || !canMakeOffer}
            style={styles.button}
            onPress={() => openModal({ name: 'NORMAL_OFFER_MODAL', currentPrice: offer.price })}
          />
          <CardButton
            title={t('common:accept')}
            disabled={!canAccept}
            testID={ids.acceptOfferButton.ID}
            style={[styles.button, styles.secondButton]}
            onPress={onAcceptPress}
          />
        </View>
      </Balloon>
    </View>
  )

  const footer = (
    <View style={styles.footer}>
      <TaggedText typography="p4" text={t('chat:offer.incoming.you-received')} looks={{ bold: { typography: 'h7' } }} />
      {(isValid || isExpired) && (
        <ExpirationLabel timestamp={expiryOf(offer)} isExpired={isExpired} typography="p5" color="negative" />
      )}
    </View>
  )

  return <IncomingMessage message={message} style={style} reportable={false} content={card} footer={footer} />
}

function CardButton({ title, ...props }: PlatformPressableProps & { title: string }) {
  return (
    <PlatformPressable {...props}>
      <Text
        typography="h6"
        color={props.disabled ? 'lightGray' : 'primary'}
        numberOfLines={1}
        maxFontSizeMultiplier={maxFontSizeMultipliers.small}
      >
        {title}
      </Text>
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  card: {
    flexShrink: 1,
    width: 240,
    borderTopLeftRadius: BALLOON_RADIUS,
    borderTopRightRadius: BALLOON_RADIUS,
    overflow: 'hidden',
  },
  photo: { height: 120 },
  titleBar: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: spacings.xSmall,
    backgroundColor: colors.darkGray,
  },
  balloon: { padding: 0, borderTopLeftRadius: 0, borderTopRightRadius: 0 },
  price: { paddingVertical: spacings.tiny, paddingHorizontal: spacings.xSmall },
  buttons: { flexDirection: 'row', borderTopWidth: 1, borderColor: colors.lightGray },
  button: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  secondButton: { borderStartWidth: 1, borderColor: colors.lightGray },
  footer: { maxWidth: '100%', gap: spacings.nano },
})
