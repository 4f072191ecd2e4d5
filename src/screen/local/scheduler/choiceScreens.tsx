import { Fragment, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { makeSelectDefaultAddress } from '@/core/address/addressSelectors'
import { hasLocalDeliveryUnavailableAddressError } from '@/core/delivery/local/addressError'
import { formatDayName, formatFullHours } from '@/core/delivery/local/timeWindows'
import { useRedrawWithClock } from '@/core/format/useInterval'
import { useLocalization } from '@/core/format/useLocalization'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { RadioRow } from '@/core/ui/RadioRow'
import { useAlert } from '@/core/ui/useAlert'
import {
  ErrorText,
  Image,
  Link,
  ListDivider,
  LoadingStateOverlay,
  spacings,
  Text,
  TextButton,
  useHorizontalMargin,
} from '@/design'
import { useCancelTransaction } from '@/screen/order/cancellation/useCancelTransaction'
import { AddressListItem } from '../LocalDeliveryDetailsListItem'
import { LocalStep, NextButton } from '../LocalStep'
import { hasOrderMovedOn, NOT_AVAILABLE_REASON_ID } from '../localOperations'
import { useLocalSchedulerContext } from './localSchedulerContext'

export function LocalSchedulerAddressScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { isLoading, failure } = useLocalSchedulerContext()
  const address = useMemoizedAppSelector(makeSelectDefaultAddress)
  const isUnserved = hasLocalDeliveryUnavailableAddressError(failure)

  return (
    <LocalStep
      progress={17}
      title={t('local-scheduler:address-title')}
      isBusy={isLoading}
      footer={<Footer canGoOn={!!address} onNext={() => navigation.navigate('LocalSchedulerPickupTimes')} />}
    >
      <AddressListItem
        address={address}
        errorMessage={isUnserved ? t('local-delivery:address-local-delivery-unavailable-error-seller') : undefined}
        onEditPress={() => navigation.navigate('AddressList')}
      />
      {isUnserved && <CancelLink title={t('local-scheduler:cancel-order')} />}
    </LocalStep>
  )
}

export function LocalSchedulerPickupTimesScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { locale } = useLocalization()
  const { isLoading, deliveryWindows, selectedDeliveryWindow, updateSelectedDeliveryWindow, skipItemSizeStep } =
    useLocalSchedulerContext()
  const next = () => navigation.navigate(skipItemSizeStep ? 'LocalSchedulerNotes' : 'LocalSchedulerItemSize')
  useRedrawWithClock()

  return (
    <LocalStep
      progress={34}
      title={t(
        deliveryWindows[0]?.to ? 'local-scheduler:what-time-works' : 'local-scheduler:timeslots-header-no-range',
      )}
      subtitle={deliveryWindows.length === 0 ? t('local-scheduler:no-times') : undefined}
      isBusy={isLoading}
      footer={<Footer canGoOn={!!selectedDeliveryWindow} onNext={next} />}
    >
      {deliveryWindows.map(
        (window) =>
          window.from && (
            <RadioRow
              key={window.from.timestamp}
              isSelected={window === selectedDeliveryWindow}
              onPress={() => updateSelectedDeliveryWindow(window)}
            >
              <Text typography="p1">
                {`${formatDayName(locale, window.from)} ${formatFullHours(window).toLowerCase()}`}
              </Text>
            </RadioRow>
          ),
      )}
      <CancelLink
        title={t(deliveryWindows.length === 0 ? 'local-scheduler:cancel-order' : 'local-scheduler:im-not-available')}
      />
    </LocalStep>
  )
}

export function LocalSchedulerItemSizeScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { itemSizeOptions, itemSize, setItemSize } = useLocalSchedulerContext()

  return (
    <LocalStep
      progress={51}
      title={t('local-scheduler:size-title')}
      footer={<Footer canGoOn={itemSize !== undefined} onNext={() => navigation.navigate('LocalSchedulerNotes')} />}
    >
      {itemSizeOptions.map((option) => (
        <Fragment key={option.itemSize}>
          <RadioRow isSelected={option.itemSize === itemSize} onPress={() => setItemSize(option.itemSize)}>
            <View style={styles.size}>
              <Image source={{ uri: option.imageUrl }} urlTemplate="none" style={styles.picture} />
              <View style={styles.sizeTexts}>
                <Text typography="h5">{option.sizeText}</Text>
                <Text typography="p3" color="mediumGray">
                  {option.sizeDescription}
                </Text>
              </View>
            </View>
          </RadioRow>
          <ListDivider />
        </Fragment>
      ))}
    </LocalStep>
  )
}

/** "Next", or the way on after the times could not be loaded. */
function Footer({ canGoOn, onNext }: { canGoOn: boolean; onNext: () => void }) {
  const { t } = useTranslation()
  const { isReady, failure, retry, close } = useLocalSchedulerContext()
  if (!failure || hasLocalDeliveryUnavailableAddressError(failure)) {
    return <NextButton isEnabled={isReady && canGoOn} onPress={onNext} />
  }
  return (
    <>
      <ErrorText style={styles.failure}>
        {hasOrderMovedOn(failure) ? failure.message : t('local-scheduler:times-failed')}
      </ErrorText>
      {hasOrderMovedOn(failure) ? (
        <TextButton kind="filledPrimary" title={t('local-delivery:back-to-order')} onPress={close} />
      ) : (
        <TextButton kind="filledPrimary" title={t('common:retry')} onPress={retry} />
      )}
    </>
  )
}

function CancelLink({ title }: { title: string }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()
  const cancelTransaction = useCancelTransaction()
  const { orderId, close } = useLocalSchedulerContext()
  const [isBusy, setIsBusy] = useState(false)

  const cancel = () =>
    cancelTransaction({
      cancelReasonId: NOT_AVAILABLE_REASON_ID,
      orderId,
      isSeller: true,
      onLoading: () => setIsBusy(true),
      onComplete: () => setIsBusy(false),
      onSuccess: () => navigation.isFocused() && close(),
    })

  const ask = () =>
    showAlert({
      title: t('local-scheduler:cancel-order'),
      actionButtons: [{ text: t('local-scheduler:cancel-order'), style: 'destructive', onPress: cancel }],
      dismissButton: { text: t('common:go-back') },
    })

  return (
    <>
      <Link typography="p1" style={[styles.link, useHorizontalMargin()]} onPress={ask}>
        {title}
      </Link>
      {isBusy && <LoadingStateOverlay kind={{ name: 'standard', fullscreen: true }} />}
    </>
  )
}

const styles = StyleSheet.create({
  size: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  picture: { width: 56, height: 56 },
  failure: { textAlign: 'center' },
  sizeTexts: { flex: 1 },
  link: { alignSelf: 'flex-start', paddingVertical: spacings.xSmall },
})
