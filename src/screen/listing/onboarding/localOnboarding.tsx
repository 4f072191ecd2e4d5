/*
 * Introduces local delivery on two pages, first the benefits and then the steps, which share one
 * layout. The opener's callbacks arrive as route params, and the first page forwards them to the
 * second, which closes the introduction and then calls the one that matches the answer. Skipping
 * the first page just closes it and calls neither.
 */
import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useListingContext } from '@/core/listing/listingContext'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { useDismissScreenLayout } from '@/core/ui/useDismissScreenLayout'
import { Illustration, spacings, Text, TextButton } from '@/design'
import doorArt from '@/design/art/delivery-to-door.svg'
import streetArt from '@/design/art/local-street.svg'
import armchairArt from '@/design/art/spot-armchair.svg'
import calendarArt from '@/design/art/spot-calendar.svg'
import clockArt from '@/design/art/spot-clock.svg'
import homeArt from '@/design/art/spot-home.svg'
import tagArt from '@/design/art/spot-tag.svg'
import truckArt from '@/design/art/spot-truck.svg'
import { useListingViewEvent } from '../hooks/useListingForm'
import {
  sell_first_time_local_eligible_page_next_tap,
  sell_first_time_local_eligible_page_view,
} from '../listingEvents'

/**
 * Each key yields two translations: `save-time` becomes `listing:local-onboarding.save-time` for
 * the title and `listing:local-onboarding.save-time-description` for the text. A new row needs
 * both.
 */
const BENEFITS = [
  ['skip-the-meetup', homeArt],
  ['save-time', clockArt],
  ['hassle-free', armchairArt],
] as const

/**
 * Follows the same key scheme as the benefits. The array order is the order on screen, which
 * matters here because the rows describe a sequence.
 */
const STEPS = [
  ['step-list', tagArt],
  ['step-schedule', calendarArt],
  ['step-hand-over', truckArt],
] as const

export function LocalListingOnboardingIntroductionScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { id } = useListingContext()
  const callbacks = useAppRouteParams('LocalListingOnboardingIntroduction')
  // Without the focus check, a second tap during the closing transition could pop the screen
  // underneath as well.
  const skip = () => navigation.isFocused() && navigation.pop()
  useListingViewEvent(sell_first_time_local_eligible_page_view)
  useDismissScreenLayout(skip)

  // The id comes after the spread, so it wins over a `listingContextId` that the params may
  // already hold, and the second page works on the same form.
  function next() {
    dispatch(sell_first_time_local_eligible_page_next_tap.trackThunk(id))
    navigation.navigate('LocalListingOnboardingTutorial', { ...callbacks, listingContextId: id })
  }

  return (
    <Page
      rows={BENEFITS}
      accept={[t('listing:local-onboarding.next'), next]}
      decline={[t('listing:local-onboarding.skip'), skip]}
    >
      <View style={styles.head}>
        <Illustration source={streetArt} style={styles.street} />
        <Text typography="h1" accessibilityRole="header" style={styles.centered}>
          {t('listing:local-onboarding.first-page-title')}
        </Text>
        <Text typography="p2" style={styles.centered}>
          {t('listing:local-onboarding.first-page-subtitle')}
        </Text>
      </View>
    </Page>
  )
}

export function LocalListingOnboardingTutorialScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { onGetStartedClicked, onNotNowClicked } = useAppRouteParams('LocalListingOnboardingTutorial')

  // Turns a callback into a press handler that first removes the introduction from the stack. Both
  // answers leave in the same way and differ only in the callback.
  const leavingWith = (callback: () => void) => () => {
    if (!navigation.isFocused()) return
    // While this page is in front, the second route from the end is the one right below it. A
    // stack of form, introduction, tutorial pops 2 and a stack of form, tutorial pops 1, so both
    // end on the form. This has to be read before the pop changes the stack.
    const followsIntroduction = navigation.getState().routes.at(-2)?.name === 'LocalListingOnboardingIntroduction'
    navigation.pop(followsIntroduction ? 2 : 1)
    // Runs after the pop because the callback may navigate on its own, and the one from
    // LocalDeliveryOffer does so only if its own screen has the focus again.
    runAfterNavigation(callback)
  }

  return (
    <Page
      rows={STEPS}
      accept={[t('listing:local-onboarding.get-started'), leavingWith(onGetStartedClicked)]}
      decline={[t('common:not-now'), leavingWith(onNotNowClicked)]}
    >
      <Illustration source={doorArt} size={140} style={styles.door} />
      <Text typography="h1" accessibilityRole="header" style={styles.centered}>
        {t('listing:local-onboarding.how-it-works')}
      </Text>
    </Page>
  )
}

type Button = [title: string, onPress: () => void]
/**
 * Limiting the rows to the two constant lists keeps their keys literal, so the translation keys
 * built from them can be type-checked.
 */
type PageProps = { rows: typeof BENEFITS | typeof STEPS; accept: Button; decline: Button; children: ReactNode }

/**
 * The row key serves both as the React key and as the stem of the translation keys. Page content
 * passed as children goes above the rows, while the buttons sit in the form's footer.
 */
function Page({ rows, accept, decline, children }: PageProps) {
  const { t } = useTranslation()
  const footer = (
    <>
      <TextButton kind="filledPrimary" title={accept[0]} onPress={accept[1]} />
      <TextButton kind="text" title={decline[0]} onPress={decline[1]} />
    </>
  )
  return (
    <FormScreen footer={footer}>
      {children}
      {rows.map(([key, image]) => (
        <IntroductionItem
          key={key}
          image={image}
          title={t(`listing:local-onboarding.${key}`)}
          description={t(`listing:local-onboarding.${key}-description`)}
        />
      ))}
    </FormScreen>
  )
}

/**
 * The image is a number because React Native represents a bundled asset by a numeric id.
 */
function IntroductionItem({ image, title, description }: { image: number; title: string; description: string }) {
  return (
    <View style={styles.item}>
      <Illustration source={image} size={48} />
      <View style={styles.texts}>
        <Text typography="h5">{title}</Text>
        <Text typography="p3" color="mediumGray">
          {description}
        </Text>
      </View>
    </View>
  )
}

/**
 * The street art lies behind the heading, and its negative start and end stretch it past the head
 * on both sides. The head's minimum height equals the art's 200, so the art, anchored at the
 * bottom, doesn't stick out at the top when the text is short.
 */
const styles = StyleSheet.create({
  head: { minHeight: 200, gap: spacings.tiny, paddingTop: spacings.tiny },
  street: { position: 'absolute', bottom: 0, start: -spacings.xSmall, end: -spacings.xSmall, height: 200 },
  door: { alignSelf: 'center' },
  centered: { textAlign: 'center' },
  item: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  texts: { flex: 1 },
})
