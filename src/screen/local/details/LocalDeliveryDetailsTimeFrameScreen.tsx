import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { MIN_NUMBER_OF_TIME_SLOTS } from '@/core/delivery/local/timeWindows'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { ErrorText, Text, useHorizontalPadding, useIsAccessibilityFontScale } from '@/design'
import { NextButton } from '../LocalStep'
import { CANCEL_CONTENT, holds, keepOffered, toContents } from './answers'
import { GroupedTimeSlots } from './GroupedTimeSlots'
import { LocalDeliveryDetailsRenderer, useAddressErrorMessage } from './LocalDeliveryDetailsRenderer'
import { useLocalDeliveryContext, useStoredAnswers, useStoreOnLeaving } from './localDeliveryContext'
import { localDeliveryDetailsSlice, type TimeWindowContent } from './localDeliveryDetailsSlice'

export function LocalDeliveryDetailsTimeFrameScreen() {
  const { t } = useTranslation()
  const padding = useHorizontalPadding()
  const isTextLarge = useIsAccessibilityFontScale()
  const { args, localDeliveryData } = useLocalDeliveryContext()
  const { selection, canGoOn, press, next } = useTimeFrame()
  const isBuyer = args.mode === 'buyer'
  const windows = localDeliveryData?.availableTimeWindows
  const hasTooFew = isBuyer && windows && toContents(windows).length < MIN_NUMBER_OF_TIME_SLOTS
  const obstacle = useAddressErrorMessage() ?? (hasTooFew && t('local-delivery:timeframe-details.too-few-offered'))

  const disclaimer = isBuyer && (
    <Text typography="p3" color="mediumGray" style={isTextLarge ? padding : styles.disclaimer}>
      {t('local-delivery:timeframe-details.delivery-time-windows.disclaimer')}
    </Text>
  )
  // At large text it scrolls with the times: in the footer it would leave them no room.
  const footer = (
    <>
      {!isTextLarge && disclaimer}
      <NextButton isEnabled={canGoOn} onPress={next} />
    </>
  )
  return (
    <LocalDeliveryDetailsRenderer
      step="timeFrame"
      title={t(`local-delivery:timeframe-details.${args.mode}-title`)}
      subtitle={t(`local-delivery:timeframe-details.${args.mode}-subtitle`)}
      footer={footer}
    >
      {obstacle ? (
        <ErrorText typography="p2" style={padding}>
          {obstacle}
        </ErrorText>
      ) : (
        windows && (
          <GroupedTimeSlots
            timeWindows={windows}
            grouping={isBuyer ? 'day' : 'none'}
            selection={selection}
            updateSelection={press}
          />
        )
      )}
      {isTextLarge && disclaimer}
    </LocalDeliveryDetailsRenderer>
  )
}

function useTimeFrame() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { args, localDeliveryData, isReady } = useLocalDeliveryContext()
  const [pressed, setPressed] = useState(useStoredAnswers().timeframe?.selectedTimeWindowContents ?? [])
  const selection = keepOffered(pressed, localDeliveryData?.availableTimeWindows)
  const hasNoTime = holds(selection, CANCEL_CONTENT)

  function press(content: TimeWindowContent) {
    if (args.mode === 'seller') setPressed([content])
    else
      setPressed(holds(selection, content) ? selection.filter(({ id }) => id !== content.id) : [...selection, content])
  }

  const store = () =>
    dispatch(
      localDeliveryDetailsSlice.actions.updateSelectedTimeWindows({
        itemId: args.itemId,
        selectedTimeWindowContents: hasNoTime ? [] : pressed,
      }),
    )
  useStoreOnLeaving(store)

  function next() {
    store()
    navigation.push(hasNoTime ? 'LocalDeliveryDetailsSellerCancelOrder' : 'LocalDeliveryDetailsReview')
  }

  const needed = args.mode === 'buyer' ? MIN_NUMBER_OF_TIME_SLOTS : 1
  return { selection, canGoOn: isReady && selection.length >= needed, press, next }
}

const styles = StyleSheet.create({
  disclaimer: { textAlign: 'center' },
})
