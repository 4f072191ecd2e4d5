/*
 * Offers the templates a new lister has picked as a row of radio cards, and fills the listing form
 * from the chosen one. The picks come from the store, and the row is mounted only if there are
 * some. A choice passes through the busy guard and the form replacement before its draft is
 * loaded, and the card's mark is then read back from the form. The floating footer shows the same
 * row in a bar at the bottom that an animated value can shift.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { colors, Image, PlatformPressable, Radio, spacings, Text, TextButton, withOpacity } from '@/design'
import { api } from '@/schema/api'
import { capitalize } from '@/util/text'
import { useBusyAction } from '@/util/useBusyAction'
import { useReplaceForm } from '../drafts/useSaveDraft'
import { useListingForm } from '../hooks/useListingForm'
import { fetchDraftItem } from '../operations/fillOperations'
import { applyDraftItem } from '../state/listingSlice'
import { isStartedEmpty } from '../state/listingState'

type Template = api.NewListerItemTemplate

/**
 * One shared array, because a new `[]` from the selector would differ on each store update and
 * re-render the component for nothing.
 */
const NONE: Template[] = []

/** The picks outlive a form, and must not come up in one that is about another item. */
export function useNewListerSelections() {
  const { args } = useListingContext()
  return useAppSelector((state) => (isStartedEmpty(args) ? state.listing.newListerSelections : NONE))
}

/** The templates that a new lister has picked. Choosing one puts its draft into the form. */
export function ListingSelectionCarousel({ style }: { style?: StyleProp<ViewStyle> }) {
  // Mounting the carousel only with at least one template lets its first effect rely on
  // `templates[0]`.
  const templates = useNewListerSelections()
  return templates.length > 0 ? <Carousel templates={templates} style={style} /> : null
}

function Carousel({ templates, style }: { templates: Template[]; style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const showToastOnError = useShowToastOnError()
  const replaceForm = useReplaceForm({ savesUnedited: true })
  const { run } = useBusyAction()
  const draftItemId = useListingForm((form) => form.draftItemId)
  // True only while the form has neither user edits nor a draft, which is when it may be filled
  // without being asked.
  const isUntouched = useListingForm((form) => !form.userEdited && !form.draftItemId)
  // Decides the mark only for templates without a draft id, as the others are compared with the
  // form's own draft. Choosing to create your own item resets it to undefined.
  const [pickedId, setPickedId] = useState<string>()

  // The mark follows the form, which a failed load leaves as it was.
  const isSelected = ({ templateId, draftItem }: Template) =>
    draftItem?.draftItemId ? draftItem.draftItemId === draftItemId : templateId === pickedId

  // Without a template the form gets an empty draft; with a draft id that draft is fetched; a
  // template lacking one only sets the picked id. If the form holds draft A and fetching B fails,
  // the card of A keeps its mark, although the picked id already names B.
  async function load(template?: Template) {
    const wanted = template?.draftItem?.draftItemId
    setPickedId(template?.templateId)
    if (!template) dispatch(applyDraftItem({ id, draftItem: new api.DraftItem() }))
    else if (wanted) await dispatch(fetchDraftItem({ id, draftItemId: wanted }), showToastOnError())
  }
  // The busy guard wraps the whole replacement and not just the load, so it also covers whatever
  // replaceForm does before it calls back.
  const pick = (template?: Template) => run(() => replaceForm(() => load(template)))

  // Chooses the first template on mount, but never over a form that has been touched. As an effect
  // event it reads the current values without being a dependency, so later changes to the form
  // don't trigger it again.
  const pickFirst = useEffectEvent(() => isUntouched && pick(templates[0]))
  // `void` drops the result, since React expects an effect to return a cleanup function or
  // nothing, not a promise.
  useEffect(() => void pickFirst(), [])

  // With taps handled, a card reacts to the first tap even while the keyboard is open. The last
  // button calls `pick()` through an arrow function, because passing `pick` itself would hand it
  // the press event as a template.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={style}
      contentContainerStyle={styles.cards}
    >
      {templates.map((item) => (
        <ListingSelectedItem key={item.templateId} item={item} isSelected={isSelected(item)} onSelectListing={pick} />
      ))}
      <View style={[styles.outline, styles.own]}>
        <TextButton kind="text" title={t('listing:create-your-own')} onPress={() => pick()} />
      </View>
    </ScrollView>
  )
}

type CardProps = { item: Template; isSelected: boolean; onSelectListing: (item: Template) => void }

/**
 * The photo has an empty label because the name stands next to it as text. A template without a
 * price range shows an average of 0.
 */
function ListingSelectedItem({ item, isSelected, onSelectListing }: CardProps) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  return (
    <PlatformPressable
      accessibilityRole="radio"
      aria-checked={isSelected}
      style={[styles.outline, styles.card]}
      onPress={() => onSelectListing(item)}
    >
      <Radio selected={isSelected} />
      <Image source={{ uri: item.photoUrl }} urlTemplate="thumbnail" accessibilityLabel="" style={styles.photo} />
      <View>
        <Text typography="h5">{capitalize(item.name)}</Text>
        <Text typography="p3" color="mediumGray">
          {t('listing:selection.avg', { avg: formatCurrency(item.priceRange?.averagePrice ?? 0) })}
        </Text>
      </View>
    </PlatformPressable>
  )
}

type FooterProps = Pick<ViewProps, 'onLayout'> & { bounceValue: SharedValue<number> }

/**
 * The offset is read inside the animated style, so the bar moves without a React render: a value
 * of 40 puts it 40 points lower. `onLayout` lets the owner measure the bar, whose height includes
 * the bottom inset.
 */
export function ListingSelectionFloatingFooter({ bounceValue, onLayout }: FooterProps) {
  const { bottom } = useSafeAreaInsets()
  const motion = useAnimatedStyle(() => ({ transform: [{ translateY: bounceValue.get() }] }))
  return (
    <Animated.View style={[styles.footer, { paddingBottom: spacings.xSmall + bottom }, motion]} onLayout={onLayout}>
      <ListingSelectionCarousel />
    </Animated.View>
  )
}

/**
 * The footer uses start and end instead of left and right, as in the other layouts that follow the
 * reading direction.
 */
const styles = StyleSheet.create({
  cards: { gap: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
  outline: { borderWidth: 1, borderColor: colors.ultraLightGray, borderRadius: 4 },
  card: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall, padding: spacings.xxSmall },
  own: { justifyContent: 'center' },
  photo: { width: 56, height: 56, borderRadius: 2 },
  footer: {
    position: 'absolute',
    start: 0,
    end: 0,
    bottom: 0,
    paddingTop: spacings.xSmall,
    backgroundColor: colors.white,
    boxShadow: `0 5px 20px ${withOpacity(colors.black, 0.25)}`,
  },
})
