import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { StickerImage } from '@/core/chat/StickerImage'
import { useFormattedCountdown, usePastTimeFormat } from '@/core/format/dateTimeHooks'
import {
  BadgeDot,
  colors,
  Illustration,
  Image,
  LabelChip,
  PlatformPressable,
  type PlatformPressableProps,
  spacings,
  startSizes,
  TableCellText,
  TableCellWithImage,
  Text,
  testIDs,
  useIsAccessibilityFontScale,
  withOpacity,
} from '@/design'
import noPhoto from '@/design/art/no-photo.svg'
import offerFailed from '@/design/art/offer-failed.svg'
import { api } from '@/schema/api'

type RowProps = Omit<PlatformPressableProps, 'children'> & {
  thumbnail: ReactNode
  label: string | undefined
  title: ReactNode
  subtext: ReactNode
  /** In seconds. */
  time: number | undefined
  isUnread: boolean
}

export function InboxRow({ thumbnail, label, title, subtext, time, isUnread, ...props }: RowProps) {
  const { format } = usePastTimeFormat()
  const hasLargeText = useIsAccessibilityFontScale()
  const received = time !== undefined && (
    <View style={styles.inline}>
      {isUnread && <BadgeDot />}
      <TableCellText>{format(time, hasLargeText)}</TableCellText>
    </View>
  )
  return (
    <PlatformPressable {...props} style={styles.row}>
      <TableCellWithImage
        start={thumbnail}
        top={label && <LabelChip kind="emphasis" title={label} testID={testIDs.messagesScreen.messageStatusChip.ID} />}
        title={title}
        titleStyle={isUnread ? 'semibold' : 'regular'}
        subtext={subtext}
        {...(hasLargeText ? { bottom: received } : { end: received })}
      />
    </PlatformPressable>
  )
}

type ThumbnailProps = {
  uri: string | undefined
  offerStatus: api.Offer.Status | undefined
  kind: 'item' | 'bundle' | 'user'
  isSold: boolean
}

export function Thumbnail({ uri, offerStatus, kind, isSold }: ThumbnailProps) {
  const { t } = useTranslation()
  if (offerStatus === api.Offer.Status.OFFER_TRANSACTION_ERROR) return <Illustration source={offerFailed} size={SIDE} />
  if (!uri) return <Illustration source={noPhoto} size={SIDE} />

  return (
    <View style={styles.thumbnail}>
      {kind === 'bundle' && <View style={styles.cardBehind} />}
      <Image source={{ uri }} urlTemplate="thumbnail" style={styles[kind]} />
      {isSold && kind !== 'user' && (
        <Text typography="h6" color="white" allowFontScaling={false} style={styles.sold}>
          {t('messages:sold')}
        </Text>
      )}
    </View>
  )
}

export function StickerTitle({ uri, name, prefix }: { uri: string; name?: string; prefix?: string }) {
  return (
    <View style={styles.inline}>
      {prefix ? <Text typography="p2">{prefix}</Text> : null}
      <StickerImage uri={uri} name={name} style={styles.sticker} />
    </View>
  )
}

export function OfferExpirationSubText({ timestamp }: { timestamp: number }) {
  const { t } = useTranslation()
  const countdown = useFormattedCountdown({ timestamp, format: 'short' })
  return (
    <TableCellText>
      {countdown ? t('time:countdown.expires-in', { countdown }) : t('time:countdown.expired')}
    </TableCellText>
  )
}

const SIDE = startSizes.regular
const STACKED_SIDE = SIDE - spacings.tiny

const styles = StyleSheet.create({
  // Opaque, since the row slides over its action.
  row: { backgroundColor: colors.white },
  inline: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
  thumbnail: { width: SIDE, height: SIDE },
  item: { width: SIDE, height: SIDE, borderRadius: 2 },
  user: { width: SIDE, height: SIDE, borderRadius: SIDE / 2 },
  bundle: { width: STACKED_SIDE, height: STACKED_SIDE, borderRadius: 2 },
  cardBehind: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    width: STACKED_SIDE,
    height: STACKED_SIDE,
    borderRadius: 2,
    backgroundColor: colors.lightGray,
  },
  sold: {
    position: 'absolute',
    top: 0,
    start: 0,
    paddingHorizontal: spacings.micro,
    backgroundColor: withOpacity(colors.darkGray, 0.9),
  },
  sticker: { width: 50, height: 50 },
})
