/*
 * Shows a bottom sheet that explains one shipping class, with separate texts for an envelope and
 * for the other case, media mail. The route gives the ids of the class and the listing; the class
 * itself is looked up in the store, and its handling type decides which case applies. That one
 * decision is passed down to the title, the label and the description, so the three parts can't
 * disagree. Until the class is found the sheet has no content but can still be closed with its
 * footer button.
 */
import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useWeightFormat } from '@/core/delivery/weights'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useMemoizedAppSelector } from '@/core/store/hooks'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { colors, Icon, spacings, TaggedText, Text, TextButton } from '@/design'
import type { api } from '@/schema/api'
import { sell_shipping_first_class_envelope_model_view } from '../listingEvents'
import { isEnvelopeShippingClass } from '../shipping/shippingClasses'
import { makeSelectShippingClass } from '../state/listingSelectors'

/**
 * Shared by the three parts of the sheet. The class is required here because the sheet renders
 * them once it has been found, so they need no checks for a missing one.
 */
type Props = { shippingClass: api.ShippingClass; isEnvelope: boolean }

/**
 * Prefix of the translation keys below, which are put together at run time; a search for a full
 * key won't find its use here.
 */
const TEXTS = 'listing:usps-first-class-size-guide'

/** The limits of an envelope, or what may go by media mail. */
export function ListingFirstClassSizeGuideBottomSheet() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { shippingClassId, listingId: id } = useAppRouteParams('ListingFirstClassSizeGuideBottomSheet')
  // The result can be undefined, for an id that the store doesn't hold, and both the envelope
  // check and the rendering allow for that.
  const shippingClass = useMemoizedAppSelector(makeSelectShippingClass, (state, select) =>
    select(state, shippingClassId),
  )
  const isEnvelope = isEnvelopeShippingClass(shippingClass?.handlingType)

  // Depends on isEnvelope as well as the listing, so the view is still tracked if the class
  // reaches the store after the first render. Later renders with the same values send nothing, and
  // media mail is not tracked here.
  useEffect(() => {
    if (isEnvelope) dispatch(sell_shipping_first_class_envelope_model_view.trackThunk({ id }))
  }, [dispatch, id, isEnvelope])

  return (
    <BottomSheetScreen
      expandable
      dynamicContentHeight
      footer={<TextButton kind="filledPrimary" title={t(`${TEXTS}.fc-got-it`)} onPress={() => navigation.goBack()} />}
    >
      <BottomSheetScrollView noTopPadding style={styles.content}>
        {shippingClass && (
          <>
            <ShippingTitle shippingClass={shippingClass} isEnvelope={isEnvelope} />
            <ShippingLabel shippingClass={shippingClass} isEnvelope={isEnvelope} />
            <ShippingDescription shippingClass={shippingClass} isEnvelope={isEnvelope} />
          </>
        )}
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

/**
 * The icon and the subtitle belong to envelopes; for media mail the class name stands alone. The
 * inner view takes the rest of the row, so a long name wraps beside the icon.
 */
function ShippingTitle({ shippingClass, isEnvelope }: Props) {
  const { t } = useTranslation()
  return (
    <View style={styles.title}>
      {isEnvelope && <Icon kind="email_outline" />}
      <View style={styles.fill}>
        <Text typography="h2" accessibilityRole="header">
          {shippingClass.requestClassDisplayName}
        </Text>
        {isEnvelope && (
          <Text typography="p3" color="mediumGray">
            {t(`${TEXTS}.fc-envelope-subtitle`)}
          </Text>
        )}
      </View>
    </View>
  )
}

function ShippingLabel({ shippingClass, isEnvelope }: Props) {
  const { t } = useTranslation()
  const { format } = useWeightFormat()
  const { requestClassDisplayName: name, weightRange, etaForSeller: eta, fee } = shippingClass
  // A class without a weight range gives an empty string, so the translations still receive a
  // weight to fill in.
  const weight = weightRange ? format(weightRange.maxOunces) : ''
  const rate = useFormatCurrency()(fee)
  return (
    <View style={styles.label}>
      <Text typography="h6">{t(`${TEXTS}.fc-shipping-label`)}</Text>
      <Text typography="p2">
        {isEnvelope ? t(`${TEXTS}.fc-shipping-class-name-with-weight`, { name, weight }) : name}
      </Text>
      <Text typography="p3" color="mediumGray">
        {t(`${TEXTS}.fc-shipping-label-desc`, { weight, eta, rate })}
      </Text>
    </View>
  )
}

/**
 * Chooses the rules and the help page by the same flag, so the link at the end leads to the topic
 * that the text above it describes.
 */
function ShippingDescription({ shippingClass, isEnvelope }: Props) {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  const { FIRST_CLASS_ENVELOPE, MEDIA_MAIL } = HelpCenterUrlPaths.TOPICS
  // The envelope text gets the bare number of ounces, not the formatted weight of the label: with
  // maxOunces 3 it receives 3, and without a range an empty string.
  const rules = isEnvelope
    ? t(`${TEXTS}.fc-letters-shipping-desc`, { weight: shippingClass.weightRange?.maxOunces ?? '' })
    : t(`${TEXTS}.fc-letters-media-mail-desc`)
  // The key size-guide appears in both looks and links, which gives the same piece of the
  // translated text its colour and its press handler. Renaming it means changing both, along with
  // the tag in the translations.
  return (
    <>
      <TaggedText typography="p3" text={rules} looks={{ 'sub-heading': { typography: 'h6' } }} />
      <TaggedText
        typography="p3"
        color="mediumGray"
        text={t(`${TEXTS}.fc-size-guide`, { name: shippingClass.requestClassDisplayName })}
        looks={{ 'size-guide': { color: 'primary' } }}
        links={{ 'size-guide': () => openPath(isEnvelope ? FIRST_CLASS_ENVELOPE : MEDIA_MAIL) }}
      />
    </>
  )
}

const styles = StyleSheet.create({
  content: { gap: spacings.xSmall },
  fill: { flex: 1 },
  title: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
  label: { gap: spacings.micro, padding: spacings.xSmall, borderRadius: 4, backgroundColor: colors.primaryHighlight },
})
