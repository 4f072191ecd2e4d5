import { useIsFocused } from '@react-navigation/native'
import { type ComponentRef, useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { useLogin } from '@/core/account/useLogin'
import { useWeightFormat } from '@/core/delivery/weights'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useListingContext } from '@/core/listing/listingContext'
import { MAX_ONBOARDING_SHOW_COUNT } from '@/core/listing/listingLimits'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { InfoListItem, ListDivider, PlatformPressable, spacings, Text, TextButton } from '@/design'
import { api } from '@/schema/api'
import { noop } from '@/util/values'
import { useListingForm, useListingSelector } from '../hooks/useListingForm'
import { sell_shipping_page_view } from '../listingEvents'
import { incrementLocalListingOnboardingShownCount } from '../operations/listingPreferences'
import { ListingEnvelopeSizeGuideToolTip } from '../shipping/ListingEnvelopeSizeGuideToolTip'
import { isEnvelopeShippingClass } from '../shipping/shippingClasses'
import { makeShouldShowLocalOnboarding } from '../state/listingSelectors'
import { markLocalTutorialShown } from '../state/listingSlice'
import { isTitleValid } from '../state/validators'
import { useOpenSizeEditor } from './useEnvelopeShippingClassValidation'

type Props = { delivery: api.ListingDeliveryFieldState }

const Type = api.ListingDeliveryOptionType

export function ListingDeliveries() {
  const deliveries = useListingForm((form) => form.deliveryFieldState?.deliveries)
  return deliveries?.map((delivery) => <Delivery key={delivery.type} delivery={delivery} />)
}

function Delivery({ delivery }: Props) {
  if (delivery.type === Type.LISTING_DELIVERY_TYPE_STANDARD) return <StandardDelivery delivery={delivery} />
  if (delivery.type === Type.LISTING_DELIVERY_TYPE_LOCAL) return <LocalDelivery delivery={delivery} />
  return delivery.type === Type.LISTING_DELIVERY_TYPE_TEVI ? <TeviDelivery delivery={delivery} /> : null
}

function StandardDelivery({ delivery }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const formatCurrency = useFormatCurrency()
  const weight = useWeightFormat()
  const openSizeEditor = useOpenSizeEditor()
  const { showToast } = useToast()
  const { id } = useListingContext()
  const chosen = useListingForm((form) => form.deliveryFieldState?.standardShipping?.selectedShippingClasses[0])
  const isDescribed = useListingForm(({ sellItem }) => isTitleValid(sellItem.name) && sellItem.categoryId !== 0)
  const { anchor, isInView } = useIsInViewOnReturn(isEnvelopeShippingClass(chosen?.handlingType))
  const isTipClosed = useAppSelector((state) => state.shipping.isUSPSEnvelopeSizeGuideToolTipHasBeenViewed)

  function open() {
    dispatch(sell_shipping_page_view.trackThunk({ id, shippingClassId: chosen?.id }))
    if (isDescribed) openSizeEditor()
    else showToast(t('listing:edit-shipping-message'))
  }

  const limit =
    chosen?.weightRange && t('shipping:up-to-weight-format', { weight: weight.format(chosen.weightRange.maxOunces) })
  return (
    <View ref={anchor} collapsable={false}>
      <DeliveryRow
        delivery={delivery}
        title={t('listing:delivery.label')}
        name={chosen?.name ?? t('shipping:select-carrier')}
        facts={[limit, chosen && formatCurrency(chosen.fee)]}
        onPress={open}
      />
      <ListingEnvelopeSizeGuideToolTip from={anchor} isVisible={isInView && !isTipClosed} />
    </View>
  )
}

/** The tip is modal, so it must not open for a row that lies outside the window. */
function useIsInViewOnReturn(isWanted: boolean) {
  const anchor = useRef<ComponentRef<typeof View>>(null)
  const isFocused = useIsFocused()
  const window = useWindowDimensions()
  const [isInView, setIsInView] = useState(false)

  useEffect(() => {
    if (!isWanted || !isFocused) return setIsInView(false)
    const measure = () =>
      anchor.current?.measureInWindow((_x, y, _width, height) => setIsInView(y > 0 && y + height < window.height))
    return runAfterNavigation(measure).cancel
  }, [isWanted, isFocused, window.height])
  return { anchor, isInView }
}

function LocalDelivery({ delivery }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const { login } = useLogin()
  const { id } = useListingContext()
  const partner = useListingForm((form) => form.deliveryFieldState?.localDelivery?.partners[0])
  const isTutorialDue = useListingSelector(makeShouldShowLocalOnboarding)
  const shownCount = useAppSelector((state) => state.listing.settings.localListingOnboardingShownCount)

  const setUp = () => login(() => navigation.navigate('ListingLocalConfig'))

  function open() {
    if (!navigation.isFocused()) return
    if (!isTutorialDue || shownCount >= MAX_ONBOARDING_SHOW_COUNT) return setUp()
    dispatch(incrementLocalListingOnboardingShownCount())
    dispatch(markLocalTutorialShown({ id }))
    navigation.navigate('LocalListingOnboardingTutorial', { onGetStartedClicked: setUp, onNotNowClicked: noop })
  }

  return (
    <DeliveryRow
      delivery={delivery}
      title={t('listing:delivery.local')}
      name={partner?.name ?? ''}
      facts={[partner?.deliveryETA, partner && formatCurrency(partner.defaultPrice)]}
      onPress={open}
    />
  )
}

function TeviDelivery({ delivery }: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { id } = useListingContext()
  return (
    <DeliveryRow
      delivery={delivery}
      title={t('listing:shipping')}
      name={t('listing:delivery.own-means')}
      facts={[t('listing:delivery.own-means-hint')]}
      onPress={() => navigation.navigate('ListingEditDeliveryMethodBottomSheet', { listingId: id })}
    />
  )
}

type RowProps = Props & { title: string; name: string; facts: (string | null | undefined)[]; onPress: () => void }

function DeliveryRow({ delivery, title, name, facts, onPress }: RowProps) {
  const navigation = useAppNavigation()
  const helpCenter = useHelpCenter()
  const { id: listingId } = useListingContext()
  const shippingClassId = useListingForm((form) => form.sellItem.shippingClassIds[0])

  function follow({ action, value }: api.AdditionalShippingInfo) {
    const Action = api.AdditionalShippingInfoAction
    if (action === Action.ADDITIONAL_SHIPPING_INFO_ACTION_SHOW_GUIDELINE && value) helpCenter.openPath(value)
    if (action === Action.ADDITIONAL_SHIPPING_INFO_ACTION_FCL_SIZE_GUIDELINE && shippingClassId !== undefined) {
      navigation.navigate('ListingFirstClassSizeGuideBottomSheet', { shippingClassId, listingId })
    }
  }

  const body = (
    <>
      <Text typography="p2">{name}</Text>
      <Text typography="p3" color="mediumGray">
        {facts.filter(Boolean).join(' · ')}
      </Text>
    </>
  )
  return (
    <>
      <PlatformPressable onPress={onPress}>
        <InfoListItem kind="horizontal" title={title} body={body} end="arrow" />
      </PlatformPressable>
      {delivery.additionalShippingInfo.map((info) => (
        <TextButton
          key={info.text}
          kind="text"
          size="small"
          title={info.text}
          style={styles.link}
          onPress={() => follow(info)}
        />
      ))}
      <ListDivider />
    </>
  )
}

const styles = StyleSheet.create({
  link: { alignSelf: 'flex-start', maxWidth: '100%', marginTop: -spacings.tiny, marginBottom: spacings.tiny },
})
