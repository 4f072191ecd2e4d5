import { type ComponentRef, memo, type ReactNode, type RefObject, useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, ScrollView, StyleSheet, View } from 'react-native'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppDispatch } from '@/core/store/hooks'
import { useFloatingAnimationIgnoreToasts } from '@/core/ui/floating/useFloatingAnimation'
import { EVERY_SCROLL_EVENT, useHandleScroll } from '@/core/ui/floating/useHandleScroll'
import { SectionTitle, spacings } from '@/design'
import { ListingDeliveryOptions } from '../delivery/ListingDeliveryOptions'
import {
  ListingBrand,
  ListingCategory,
  ListingColor,
  ListingCondition,
  ListingDetails,
  ListingSize,
} from '../details/detailRows'
import { ListingIMEI } from '../details/ListingIMEI'
import { useListingForm } from '../hooks/useListingForm'
import { ListingSelectionFloatingFooter, useNewListerSelections } from '../onboarding/ListingSelectionCarousel'
import { LocalDeliveryOffer } from '../onboarding/LocalDeliveryOffer'
import { ListingPhotos } from '../photos/ListingPhotos'
import { ListingPrice } from '../price/ListingPrice'
import { ListingSalesFee } from '../price/ListingSalesFee'
import { ListingSmartPricingSmartOffers } from '../smart/ListingSmartPricingSmartOffers'
import { scrollToSectionItem } from '../state/listingSlice'
import { ListingFooter } from '../submit/ListingFooter'
import { AutocompleteContextProvider } from '../text/Autocomplete'
import { ListingTags } from '../text/ListingTags'
import { ListingDescription, ListingName } from '../text/textFields'
import { ListingFrame } from './ListingFrame'

type Scroll = RefObject<ComponentRef<typeof ScrollView> | null>
type SectionsProps = { scroll: Scroll; setIsScrollEnabled: (isEnabled: boolean) => void }

export function ListingScreen() {
  const scroll: Scroll = useRef(null)
  const [isScrollEnabled, setIsScrollEnabled] = useState(true)
  const hasCarousel = useNewListerSelections().length > 0
  const [carouselHeight, setCarouselHeight] = useState(0)
  const { bounceValue, handleOnScroll } = useHandleScroll({
    useFloatingAnimation: useFloatingAnimationIgnoreToasts,
    bottom: { withPaddingBottomOffset: carouselHeight },
  })

  return (
    <ListingFrame>
      <LocalDeliveryOffer>
        <AutocompleteContextProvider autocompleteContainerStyle={styles.fill}>
          <ScrollView
            ref={scroll}
            scrollEnabled={isScrollEnabled}
            keyboardShouldPersistTaps="handled"
            scrollEventThrottle={EVERY_SCROLL_EVENT}
            contentContainerStyle={hasCarousel && { paddingBottom: carouselHeight }}
            onScroll={hasCarousel ? handleOnScroll : undefined}
          >
            <Sections scroll={scroll} setIsScrollEnabled={setIsScrollEnabled} />
          </ScrollView>
          {hasCarousel && (
            <ListingSelectionFloatingFooter
              bounceValue={bounceValue}
              onLayout={({ nativeEvent }) => setCarouselHeight(nativeEvent.layout.height)}
            />
          )}
        </AutocompleteContextProvider>
      </LocalDeliveryOffer>
    </ListingFrame>
  )
}

// No list: the fields keep state of their own and must stay mounted.
const Sections = memo(function Sections({ scroll, setIsScrollEnabled }: SectionsProps) {
  const { t } = useTranslation()
  const content = useRef<ComponentRef<typeof View>>(null)
  const target = { scroll, content }

  return (
    <View ref={content} collapsable={false} style={styles.content}>
      <ScrollTarget item="photos" {...target}>
        <ListingPhotos setScrollEnabledState={setIsScrollEnabled} />
      </ScrollTarget>

      <ListingSectionTitle title={t('listing:sections.description')} />
      <ScrollTarget item="name" {...target}>
        <ListingName />
      </ScrollTarget>
      <ScrollTarget item="description" {...target}>
        <ListingDescription />
      </ScrollTarget>
      <ScrollTarget item="tags" {...target}>
        <ListingTags setIsScrollEnabled={setIsScrollEnabled} />
      </ScrollTarget>

      <ListingSectionTitle title={t('listing:sections.details')} />
      <ScrollTarget item="category" {...target}>
        <ListingCategory />
      </ScrollTarget>
      <ListingBrand />
      <ScrollTarget item="details" {...target}>
        <ListingDetails />
      </ScrollTarget>
      <ScrollTarget item="condition" {...target}>
        <ListingCondition />
      </ScrollTarget>
      <ScrollTarget item="size" {...target}>
        <ListingSize />
      </ScrollTarget>
      <ListingColor />
      <ScrollTarget item="imei" {...target}>
        <ListingIMEI />
      </ScrollTarget>

      <ListingSectionTitle title={t('listing:sections.delivery')} />
      <ScrollTarget item="delivery" {...target}>
        <ListingDeliveryOptions />
      </ScrollTarget>

      <ListingSectionTitle title={t('listing:sections.price')} />
      <ListingPrice />
      <ListingSalesFee />
      <ListingSmartPricingSmartOffers />

      <ListingFooter />
    </View>
  )
})

function ListingSectionTitle({ title }: { title: string }) {
  return <SectionTitle title={title} textProps={{ typography: 'h5' }} />
}

type TargetProps = {
  item: string
  scroll: Scroll
  content: RefObject<ComponentRef<typeof View> | null>
  children: ReactNode
}

/** Goes to the top of the screen when `scrollToSectionItem` names it. */
function ScrollTarget({ item, scroll, content, children }: TargetProps) {
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const view = useRef<ComponentRef<typeof View>>(null)
  const isWanted = useListingForm((form) => form.scrollTarget?.item === item)

  useEffect(() => {
    if (!isWanted || !content.current) return
    // The browser breaks a smooth scroll off at the first key.
    const animated = Platform.OS !== 'web'
    view.current?.measureLayout(content.current, (_, y) => scroll.current?.scrollTo({ y, animated }))
    dispatch(scrollToSectionItem({ id, sectionItem: undefined }))
  }, [dispatch, id, isWanted, scroll, content])

  return (
    <View ref={view} collapsable={false}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1, overflow: 'hidden' },
  content: { paddingTop: spacings.tiny },
})
