import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { makeSelectDefaultAddress } from '@/core/address/addressSelectors'
import { useFormattedLocalTime } from '@/core/delivery/local/timeWindowHooks'
import { useAddressFormat } from '@/core/format/contactHooks'
import { useIgnoreHardwareBack } from '@/core/navigation/useHardwareBack'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Illustration, Link, LoadingState, spacings, Text, TextButton, useHorizontalMargin, ZeroState } from '@/design'
import pickupArt from '@/design/art/pickup-planned.svg'
import { LocalDeliveryDetailsListItem } from '../LocalDeliveryDetailsListItem'
import { LocalStep } from '../LocalStep'
import { useLocalSchedulerContext } from './localSchedulerContext'
import { formatPickupTitle } from './pickupMethods'

/** Only shows that the request is under way: the step before it sends it and leads on. */
export function LocalSchedulerMatchScreen() {
  const { t } = useTranslation()
  useIgnoreHardwareBack()
  return (
    <LocalStep progress={85}>
      <View style={styles.matching}>
        <ZeroState
          top={<LoadingState />}
          headline={t('local-scheduler:matching')}
          body={t('local-scheduler:matching-body')}
        />
      </View>
    </LocalStep>
  )
}

export function LocalSchedulerConfirmationScreen() {
  const { t } = useTranslation()
  const helpCenter = useHelpCenter()
  const margin = useHorizontalMargin()
  const timeFormat = useFormattedLocalTime()
  const addressFormat = useAddressFormat()
  const address = useMemoizedAppSelector(makeSelectDefaultAddress)
  const { booking, handOver, close } = useLocalSchedulerContext()
  const { estimatedPickupTime: time, buyerInfo: buyer } = booking ?? {}
  const facts = [
    ['time', time && timeFormat.format({ to: time })],
    ['method', formatPickupTitle(handOver)],
    ['address', address && addressFormat.format(address)],
    ['buyer', buyer && `${buyer.name}\n${buyer.partialAddress}`],
  ] as const

  return (
    <LocalStep progress={100} footer={<TextButton kind="filledPrimary" title={t('common:got-it')} onPress={close} />}>
      <View style={[styles.heading, margin]}>
        <Illustration source={pickupArt} style={styles.picture} />
        <Text typography="h2" accessibilityRole="header">
          {t('local-scheduler:booked')}
        </Text>
        <Text typography="p3" color="mediumGray">
          {t('local-scheduler:booked-body')}
        </Text>
      </View>
      {facts.map(([name, text]) =>
        text ? (
          <LocalDeliveryDetailsListItem key={name} title={t(`local-scheduler:${name}`)} description={text} />
        ) : null,
      )}
      <Link
        typography="p2"
        style={[styles.link, margin]}
        onPress={() => helpCenter.openPath(HelpCenterUrlPaths.TOPICS.SHIPPING_FOR_LOCAL_SELLERS)}
      >
        {t('local-scheduler:guide')}
      </Link>
    </LocalStep>
  )
}

const styles = StyleSheet.create({
  matching: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  heading: { gap: spacings.tiny, paddingTop: spacings.xSmall },
  picture: { width: '100%', aspectRatio: 343 / 102, marginBottom: spacings.tiny },
  link: { alignSelf: 'flex-start', paddingVertical: spacings.xSmall },
})
