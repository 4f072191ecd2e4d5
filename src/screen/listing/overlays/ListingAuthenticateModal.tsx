/*
 * Shows the dialog that offers authentication for a listed item. A seller who sees it for the
 * first time gets two slides, the benefits and then the instruction; later it opens on the
 * instruction alone. The count in the listing settings decides between the two and goes up when
 * the slides mount. From the instruction the seller either goes on to the authentication screen
 * or, where allowed, declines, which also settles the matter in the form.
 */
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useSynchronizedModal } from '@/core/ui/useSynchronizedModal'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Dialog, DialogContent, Illustration, spacings, TaggedText, Text, TextButton } from '@/design'
import checkArt from '@/design/art/authenticity-check.svg'
import gemArt from '@/design/art/spot-gem.svg'
import homeArt from '@/design/art/spot-home.svg'
import shieldArt from '@/design/art/spot-shield.svg'
import { declineAuthentication } from '@/screen/item-authentication/itemAuthenticationOperations'
import { useListingForm } from '../hooks/useListingForm'
import { incrementAuthenticationModalShownCount } from '../operations/listingPreferences'
import { authenticated } from '../state/listingSlice'
import { ListingModals } from './listingModals'

/**
 * The first entry is both the React key and the last part of the translation key, so renaming one
 * means renaming the text as well.
 */
const BENEFITS = [
  ['first-benefit', shieldArt],
  ['second-benefit', gemArt],
  ['third-benefit', homeArt],
] as const

/** Only its buttons close it. */
export function ListingAuthenticateModal() {
  return (
    <Dialog {...useSynchronizedModal(ListingModals.LISTING_AUTHENTICATE_MODAL)} showCloseButton={false}>
      <Slides />
    </Dialog>
  )
}

function Slides() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  // useState keeps the answer of the first render. The effect below raises the count from 0 to 1,
  // and without this the dialog would turn into its short form while the seller is still on the
  // first slide.
  const [isFirstTime] = useState(useAppSelector((state) => state.listing.settings.authenticationModalShownCount === 0))
  // Page 1 is the benefits slide. Returning sellers start at 2, so they go straight to the
  // instruction.
  const [currentPage, setCurrentPage] = useState(isFirstTime ? 1 : 2)
  // Stays undefined for returning sellers, which hides the paging and also makes the instruction
  // pick its abbreviated title.
  const pagingText = isFirstTime ? t('accessibility:pagination-dots', { currentPage, numPages: 2 }) : undefined

  // Counts one showing per mount, not per slide. void drops the value of dispatch, as an effect
  // may return nothing but a cleanup function.
  useEffect(() => void dispatch(incrementAuthenticationModalShownCount()), [dispatch])

  return (
    <>
      <Illustration source={checkArt} style={styles.art} />
      {currentPage === 1 ? (
        <AuthenticationBenefitsSlide pagingText={pagingText} onPress={() => setCurrentPage(2)} />
      ) : (
        <AuthenticationInstruction pagingText={pagingText} />
      )}
    </>
  )
}

function AuthenticationBenefitsSlide({ pagingText, onPress }: { pagingText?: string; onPress: () => void }) {
  const { t } = useTranslation()
  // The body is a function so that the introductory text can take over the text props that the
  // dialog hands to it, while the benefits are laid out below it.
  return (
    <DialogContent
      title={t('listing:lux-onboarding.first-page.title')}
      bodyText={(textProps) => (
        <View style={styles.benefits}>
          <Text {...textProps}>{t('listing:lux-onboarding.first-page.body')}</Text>
          {BENEFITS.map(([key, art]) => (
            <View key={key} style={styles.benefit}>
              <Illustration source={art} size={40} />
              <Text typography="p3" style={styles.fill}>
                {t(`listing:lux-onboarding.first-page.${key}`)}
              </Text>
            </View>
          ))}
        </View>
      )}
      primaryButton={
        <TextButton kind="filledPrimary" title={t('listing:lux-onboarding.first-page.button')} onPress={onPress} />
      }
      pagingText={pagingText}
    />
  )
}

/** Without a paging text it stands alone. */
function AuthenticationInstruction({ pagingText }: { pagingText?: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const showToastOnError = useShowToastOnError()
  const { openPath } = useHelpCenter()
  const { id: listingId } = useListingContext()
  const itemId = useListingForm((form) => form.itemId)
  // The live value, which guards the buttons; the copy below is just for display and keeps the
  // text and the second button in place during the closing animation.
  const held = useListingForm((form) => form.authentication)
  // The form gives the criteria up while the modal still hides.
  const [criteria] = useState(held)

  function next() {
    // Does nothing once the form has given the criteria up, so a late press on the closing dialog
    // does not navigate. The form is not marked as authenticated here, unlike in decline.
    if (itemId && held) navigation.navigate('ItemAuthentication', { itemId, listingId })
  }

  function decline() {
    // The server is told just while the form still holds the criteria, so another press during
    // closing does not decline twice. An error is shown as a toast.
    if (itemId && held) dispatch(declineAuthentication(itemId), showToastOnError())
    // Runs without waiting for the server, so the dialog can close even if the decline fails.
    dispatch(authenticated(listingId))
  }

  // The decline button needs isMandatory to be exactly false. If the criteria are missing or leave
  // it undefined, the seller sees just the way forward.
  return (
    <DialogContent
      title={t(`listing:lux-onboarding.${pagingText ? 'second-page' : 'abbreviated-page'}.title`)}
      bodyText={criteria?.fullInterstitialText}
      primaryButton={
        <TextButton kind="filledPrimary" title={t('listing:lux-onboarding.second-page.cta-button')} onPress={next} />
      }
      secondaryButton={
        criteria?.isMandatory === false && (
          <TextButton kind="text" title={t('listing:lux-onboarding.second-page.no-thanks-button')} onPress={decline} />
        )
      }
      footerText={() => (
        <TaggedText
          typography="p4"
          color="mediumGray"
          text={t('listing:lux-onboarding.second-page.terms-and-conditions')}
          links={{ 0: () => openPath(HelpCenterUrlPaths.ARTICLE.ITEM_AUTHENTICATION_TERMS) }}
          style={styles.terms}
        />
      )}
      pagingText={pagingText}
    />
  )
}

const styles = StyleSheet.create({
  art: { alignSelf: 'center', width: 147, height: 100 },
  benefits: { alignSelf: 'stretch', gap: spacings.xxSmall },
  benefit: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
  fill: { flex: 1 },
  terms: { textAlign: 'center' },
})
