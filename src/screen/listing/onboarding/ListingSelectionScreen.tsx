/*
 * Lets a new lister tick templates of items they own, adds up the average prices and submits the
 * choice. The screen keeps only the ticked ids and matches them with the loaded rows, and the
 * footer works on the result. Next passes through login and then opens a dialog, where listing now
 * and listing later share one submit function. After a successful submit the ticks are cleared,
 * and the user goes either to the form with the picks stored or to the Sell screen.
 */
import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useLogin } from '@/core/account/useLogin'
import { getListingOpen } from '@/core/api/endpoints/listing'
import { getNewListerOnboarding } from '@/core/api/endpoints/newListerOnboarding'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { type Selection, toggleKey } from '@/core/ui/bulk/selection'
import { PagedListView } from '@/core/ui/list/PagedListView'
import { usePagedList } from '@/core/ui/list/usePagedList'
import {
  Checkbox,
  colors,
  Dialog,
  DialogContent,
  Divider,
  Illustration,
  Image,
  ListZeroState,
  type ModalHandle,
  PlatformPressable,
  spacings,
  Text,
  TextButton,
  useIsAccessibilityFontScale,
} from '@/design'
import earnArt from '@/design/art/sell-earn.svg'
import emptyArt from '@/design/art/selling-empty.svg'
import type { api } from '@/schema/api'
import { capitalize } from '@/util/text'
import { useBusyAction } from '@/util/useBusyAction'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { updateTemplateListings } from '../operations/submitOperations'
import { updateNewListerSelections } from '../state/listingSlice'
import { sumOfAveragePrices } from '../state/listingState'

type Template = api.NewListerItemTemplate

export function ListingSelectionScreen() {
  const { t } = useTranslation()
  const toForm = useHandleListingNavigation()
  // Holds ids and not templates, so a tick doesn't depend on the row object it came from.
  const [pickedIds, setPickedIds] = useState<Selection>(new Set())
  const list = usePagedList({ select: (state) => state.listing.templates, load: () => getNewListerOnboarding() })
  // An id without a loaded row becomes an empty array, which flatMap drops: with ids a and b but
  // only a row for a, the count and total cover a alone. The order is that of the set, not of the
  // grid, and it carries over to the stored selections.
  const picked = [...pickedIds].flatMap((id) => list.rows.find(({ templateId }) => templateId === id) ?? [])
  // Works from the latest ids, so quick taps on several cards don't overwrite each other. React
  // re-renders only if toggleKey returns a new set instead of changing the old one.
  const toggle = ({ templateId }: Template) => setPickedIds((ids) => toggleKey(ids, templateId))

  // Large accessibility fonts switch the grid to one column, so the card texts have room. If there
  // are no templates, the empty state still offers the way to the form.
  return (
    <>
      <PagedListView
        list={list}
        numColumns={useIsAccessibilityFontScale() ? 1 : 2}
        canPull={false}
        keyOf={(item) => item.templateId}
        renderRow={(item) => (
          <ItemTemplateCard item={item} isPicked={pickedIds.has(item.templateId)} toggleItemPicked={toggle} />
        )}
        ListHeaderComponent={ListHeader}
        contentContainerStyle={styles.grid}
        empty={
          <ListZeroState
            art={emptyArt}
            headline={t('common:nothing-here')}
            ctaButtonProps={{ title: t('NLO:secondary-btn'), onPress: () => toForm.replace() }}
          />
        }
      />
      <Footer picked={picked} onSaved={() => setPickedIds(new Set())} />
    </>
  )
}

/**
 * Defined outside the screen so that its identity is stable. A component created during render
 * would be remounted each time a card is ticked.
 */
function ListHeader() {
  const { t } = useTranslation()
  return (
    <View style={styles.header}>
      <Text typography="h1" accessibilityRole="header">
        {t('listing:selection.calc-potential-earnings')}
      </Text>
      <Text typography="p3" color="mediumGray">
        {t('listing:selection.select-items-you-own')}
      </Text>
    </View>
  )
}

type CardProps = { item: Template; isPicked: boolean; toggleItemPicked: (item: Template) => void }

/**
 * The whole card is the control, and the checkbox only mirrors `isPicked`. Without a price range
 * the price and its caption are left out entirely, rather than shown as 0.
 */
function ItemTemplateCard({ item, isPicked, toggleItemPicked }: CardProps) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  return (
    <PlatformPressable
      accessibilityRole="checkbox"
      aria-checked={isPicked}
      accessibilityHint={t('listing:selection.select-items-you-own')}
      style={[styles.card, isPicked && styles.picked]}
      onPress={() => toggleItemPicked(item)}
    >
      <Image source={{ uri: item.photoUrl }} urlTemplate="thumbnail" accessibilityLabel="" style={styles.photo} />
      <Text typography="h5" style={styles.centered}>
        {capitalize(item.name)}
      </Text>
      <Text typography="p4" color="mediumGray" style={[styles.centered, styles.frequency]}>
        {item.sellFrequencyText}
      </Text>
      {item.priceRange && (
        <>
          <Text typography="h4" color="primary">
            {formatCurrency(item.priceRange.averagePrice)}
          </Text>
          <Text typography="p4" color="mediumGray">
            {t('listing:selection.avg-price')}
          </Text>
        </>
      )}
      <View style={styles.checkbox}>
        <Checkbox checked={isPicked} />
      </View>
    </PlatformPressable>
  )
}

/**
 * Holds the dialog and the submit, but not the ticks: `onSaved` asks the screen to clear those.
 * The same formatted total appears in the bar and in the dialog.
 */
function Footer({ picked, onSaved }: { picked: Template[]; onSaved: () => void }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const toForm = useHandleListingNavigation()
  const { bottom } = useSafeAreaInsets()
  const { login } = useLogin()
  const showToastOnError = useShowToastOnError()
  const { isBusy, run } = useBusyAction()
  const dialog = useRef<ModalHandle>(null)
  // Becomes true only in the login callback, so the question never appears before login has called
  // back.
  const [isAsking, setIsAsking] = useState(false)
  const total = useFormatCurrency()(sumOfAveragePrices(picked))

  // Submits the picked ids, closes the dialog and, only on success, clears the ticks and moves on.
  // After a failure the ticks remain, so the user can press Next again.
  async function updateListingTemplate(choice: 'now' | 'later') {
    const listingTemplatesIds = picked.map(({ templateId }) => templateId)
    // The promise of a dispatched thunk resolves even when the request fails, which is why the
    // outcome is tested with `fulfilled.match` and not with a catch.
    const result = await dispatch(updateTemplateListings({ listingTemplatesIds }), showToastOnError())
    // Comes before the check of the result, so the dialog closes after a failure too.
    setIsAsking(false)
    if (!updateTemplateListings.fulfilled.match(result)) return
    // Not awaited: the navigation below doesn't depend on the refreshed open listings.
    dispatch(getListingOpen())
    // The remaining steps are handed to the dialog that was just told to close, so the screen
    // change waits for it. They all hang on this ref: were it empty, neither the clearing nor the
    // navigation would happen.
    dialog.current?.runAfterInteractions(() => {
      // Clearing the ticks doesn't empty `picked` here, as this closure keeps the array from the
      // render in which the button was pressed. The dispatch below therefore still stores the full
      // choice.
      onSaved()
      // Listing later leaves the stored selections alone, so this choice adds nothing to the
      // form's carousel.
      if (choice === 'later') return navigation.navigate('Sell', { modal: 'save_list_later_dialog' })
      // Stored before the form opens, so the carousel finds the picks when it mounts.
      dispatch(updateNewListerSelections({ newListerSelections: picked }))
      toForm.replace()
    })
  }

  // Builds the props of both dialog buttons. The choice also completes the translation key, so
  // 'now' gives `listing:selection.list-now`. Sharing `isBusy` disables both buttons while either
  // submit is running.
  const choiceOf = (choice: 'now' | 'later') => ({
    title: t(`listing:selection.list-${choice}`),
    disabled: isBusy,
    onPress: () => run(() => updateListingTemplate(choice)),
  })

  // Next is disabled without picks, so the dialog is not opened for an empty choice. The close
  // button disappears during a submit, which keeps the dialog up until the result is in.
  return (
    <>
      <Divider />
      <View style={[styles.footer, { paddingBottom: spacings.tiny + bottom }]}>
        <View style={styles.sum}>
          <Text typography="p2">{t('listing:selection.picked', { count: picked.length })}</Text>
          <Text typography="h4">{total}</Text>
        </View>
        <TextButton
          kind="filledPrimary"
          title={t('common:next')}
          disabled={picked.length === 0}
          onPress={() => login(() => setIsAsking(true))}
        />
      </View>
      <Dialog
        ref={dialog}
        isVisible={isAsking}
        showCloseButton={!isBusy}
        bannerImage={<Illustration source={earnArt} style={styles.banner} />}
        onCloseButtonPress={() => setIsAsking(false)}
      >
        <DialogContent
          title={t('listing:selection.you-could-earn')}
          bodyText={() => (
            <View style={styles.total}>
              <Text typography="h0">{total}</Text>
            </View>
          )}
          primaryButton={<TextButton kind="filledPrimary" {...choiceOf('now')} />}
          secondaryButton={<TextButton kind="text" {...choiceOf('later')} />}
        />
      </Dialog>
    </>
  )
}

/**
 * Cards always have a border and `picked` changes only its colour, so ticking doesn't shift the
 * layout. The header repeats the cards' margin as padding to line up with them, and the growing
 * frequency text pushes prices to the bottom of cards of equal height.
 */
const styles = StyleSheet.create({
  grid: { paddingHorizontal: spacings.xxSmall, paddingBottom: spacings.xSmall },
  header: {
    gap: spacings.micro,
    paddingHorizontal: spacings.micro,
    paddingTop: spacings.tiny,
    paddingBottom: spacings.xxSmall,
  },
  card: {
    flex: 1,
    alignItems: 'center',
    margin: spacings.micro,
    padding: spacings.xxSmall,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.ultraLightGray,
  },
  picked: { borderColor: colors.primary },
  checkbox: { position: 'absolute', top: spacings.xxSmall, start: spacings.xxSmall },
  photo: { width: 80, height: 80, marginBottom: spacings.tiny, borderRadius: 2 },
  centered: { textAlign: 'center' },
  frequency: { flexGrow: 1, marginBottom: spacings.tiny },
  footer: { gap: spacings.xxSmall, paddingTop: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
  sum: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  banner: { width: '100%', aspectRatio: 335 / 166, marginTop: spacings.xSmall },
  total: { borderBottomWidth: 3, borderColor: colors.primary },
})
