import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { DateFormat, useDateTimeFormat } from '@/core/format/dateTimeHooks'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import {
  colors,
  Icon,
  Illustration,
  Image,
  LabelChip,
  PlatformPressable,
  spacings,
  startSizes,
  Text,
  useHorizontalPadding,
  useIsAccessibilityFontScale,
} from '@/design'
import noPhoto from '@/design/art/no-photo.svg'
import payoutArt from '@/design/art/payout.svg'
import { api } from '@/schema/api'
import { chipTextOf, methodNameOf, TRANSFER_CANCEL_KINDS } from './transferStatus'

const { Kind } = api.SalesHistory

export function BalanceHistoryItem({ history }: { history: api.SalesHistory }) {
  const navigation = useAppNavigation()
  const { formatDate } = useDateTimeFormat()
  const { title, created, amount, kind, itemDetails } = history
  const leadsOn = kind === Kind.Kind_SALES || kind === Kind.Kind_CONSUME

  const picture = itemDetails?.photoURL ? (
    <Image
      source={{ uri: itemDetails.photoURL }}
      urlTemplate="thumbnail"
      recyclingKey={itemDetails.id}
      style={styles.picture}
    />
  ) : (
    <Illustration source={itemDetails ? noPhoto : payoutArt} style={styles.picture} />
  )
  const row = (
    <Row
      picture={picture}
      title={title}
      date={formatDate(created * 1000, DateFormat.DATE)}
      amount={amount}
      hasArrow={leadsOn}
    />
  )
  if (!leadsOn) return row

  const open = () =>
    itemDetails &&
    navigation.navigate('ItemDetail', { itemId: itemDetails.id, source: { numberOfPreviousScreensToTrack: 2 } })
  return (
    <PlatformPressable disabled={!itemDetails} onPress={open}>
      {row}
    </PlatformPressable>
  )
}

export function TransferHistoryItem({ history }: { history: api.TransferHistory }) {
  const navigation = useAppNavigation()
  const { formatDate } = useDateTimeFormat()
  const { method, status, created, payoutAmount } = history
  const isDeposit = method === api.TransferMethod.TransferMethod_DIRECT_DEPOSIT

  return (
    <PlatformPressable
      onPress={() => navigation.push(isDeposit ? 'DirectDepositHistoryDetail' : 'InstantPayHistoryDetail', { history })}
    >
      <Row
        picture={<Illustration source={payoutArt} style={styles.picture} />}
        chip={chipTextOf(status)}
        title={methodNameOf(method)}
        date={formatDate(created * 1000, DateFormat.DATETIME)}
        amount={payoutAmount}
        isVoid={TRANSFER_CANCEL_KINDS.has(status)}
        hasArrow
      />
    </PlatformPressable>
  )
}

type RowProps = {
  picture: ReactNode
  chip?: string
  title: string
  date: string
  amount: number
  isVoid?: boolean
  hasArrow: boolean
}

function Row({ picture, chip, title, date, amount, isVoid, hasArrow }: RowProps) {
  const formatCurrency = useFormatCurrency()
  const isStacked = useIsAccessibilityFontScale()
  return (
    <View testID="balance.row" style={[styles.row, useHorizontalPadding()]}>
      {picture}
      <View style={[styles.body, !isStacked && styles.sideBySide]}>
        <View style={styles.texts}>
          {chip && <LabelChip title={chip} />}
          <Text typography="p2" numberOfLines={2}>
            {title}
          </Text>
          <Text typography="p3" color="mediumGray">
            {date}
          </Text>
        </View>
        <Text typography="p2" style={isVoid && styles.void}>
          {formatCurrency(amount)}
        </Text>
      </View>
      <View style={styles.arrow}>{hasArrow && <Icon kind="right_24" color={colors.mediumGray} />}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: spacings.small },
  picture: {
    width: startSizes.regular,
    height: startSizes.regular,
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: colors.primaryHighlight,
  },
  body: { flex: 1, marginStart: spacings.xSmall },
  sideBySide: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacings.tiny },
  texts: { flexShrink: 1, alignItems: 'flex-start', gap: spacings.nano },
  void: { textDecorationLine: 'line-through' },
  arrow: { width: spacings.standard, marginStart: spacings.micro, marginEnd: -spacings.tiny },
})
