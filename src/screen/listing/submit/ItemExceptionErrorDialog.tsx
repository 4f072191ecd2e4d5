/*
 * Shows the dialog that fits the exception held by the form and carries out what the seller picks
 * in it. ItemExceptionErrorDialog chooses by the type of exception and by whether the backend sent
 * a call to action. The dialogs close through useExceptionDialog in two steps: dismiss keeps a
 * follow-up and starts hiding, then onModalHide clears the exception and runs it. For warnings,
 * useContinueAnyway supplies a follow-up that marks the warning as ignored and resumes the
 * submission.
 */
import { useIsFocused } from '@react-navigation/native'
import { type ReactNode, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { errorResultOf } from '@/core/api/errorResult'
import { usePerformCallToAction } from '@/core/api/usePerformCallToAction'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppDispatch } from '@/core/store/hooks'
import { useToast } from '@/core/ui/toast/useToast'
import { HelpCenterUrlPaths, Paths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import { useHighVolumeSellerLearnMoreLink } from '@/core/web/webPageHooks'
import {
  AttributedString,
  Dialog,
  DialogContent,
  fromAPIButton,
  Illustration,
  Spacer,
  TaggedText,
  Text,
  TextButton,
  type TextButtonKind,
} from '@/design'
import bannedArt from '@/design/art/item-banned.svg'
import warnedArt from '@/design/art/item-warned.svg'
import type { api } from '@/schema/api'
import { sell_inform_restrict_view } from '@/screen/home/sections/noticeEvents'
import { useBusyAction } from '@/util/useBusyAction'
import { useListingForm } from '../hooks/useListingForm'
import { saveDraft } from '../operations/draftOperations'
import { clearListItemException, ignoreWarning } from '../state/listingSlice'
import { useSubmitListing } from './useSubmitListing'

const ART_SIZE = 120

/** Explains why the backend refused the listing. */
export function ItemExceptionErrorDialog() {
  const exception = useListingForm((form) => form.listItemException)
  // The lite form has a footer on each of its two pages.
  if (!useIsFocused() || !exception) return null

  // Types other than the two named here are treated as warnings. A warning's call to action is
  // used only if it has a secondary button, since continuing anyway hangs on that button;
  // otherwise the app's own warning dialog offers it.
  const { type, message, callToAction: cta } = exception
  if (type === 'seller-restricted') return <InformActRestrictedDialog />
  if (type === 'item-banned') return cta ? <ErrorCTADialog cta={cta} /> : <ListingBannedDialog message={message} />
  return cta?.secondaryButton?.button ? <WarnedCTADialog cta={cta} /> : <ListingWarnedDialog message={message} />
}

/** A follow-up runs once the dialog has hidden and its exception is cleared, so that a new one can show. */
function useExceptionDialog() {
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const [isVisible, setIsVisible] = useState(true)
  // A ref is enough, as nothing on screen depends on it, and it is still there when the hide
  // animation ends.
  const followUp = useRef<() => unknown>(undefined)

  function dismiss(then?: () => unknown) {
    // The first follow-up wins: a second tap while the dialog is hiding can't replace it, so
    // listing anyway runs once. A close without a follow-up leaves the place open.
    followUp.current ??= then
    setIsVisible(false)
  }

  function onModalHide() {
    // The exception goes only now, because without it ItemExceptionErrorDialog renders nothing and
    // the dialog would vanish before it has finished hiding.
    dispatch(clearListItemException({ id }))
    followUp.current?.()
  }

  return { dismiss, props: { isVisible, onModalHide, onCloseButtonPress: () => dismiss() } }
}

function useContinueAnyway(step: 'submit' | 'send') {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id, args } = useListingContext()
  const steps = useSubmitListing()
  // Read while the dialog is shown, because the exception is already cleared when onPress runs as
  // a follow-up. onPress keeps the value from the render in which it was tapped.
  const goesOnSale = useListingForm((form) => form.listItemException?.goesOnSale)
  return {
    title: t(args.mode === 'new' ? 'listing:warned-item.continue-list' : 'listing:warned-item.continue-update'),
    onPress() {
      // Dispatched before the step, so that the state already holds the seller's decision when the
      // submission starts again.
      dispatch(ignoreWarning({ id }))
      steps[step](goesOnSale)
    },
  }
}

function InformActRestrictedDialog() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id, args } = useListingContext()
  const { dismiss, props } = useExceptionDialog()
  const { isBusy, run } = useBusyAction()
  const { showToast } = useToast()
  const { openURL } = useWeb()
  const link = useHighVolumeSellerLearnMoreLink()
  useViewEvent(sell_inform_restrict_view)

  // For an item in edit mode the link opens without saving. Otherwise the form is saved as a draft
  // first, and the link opens only if that succeeds, so the seller doesn't leave with unsaved
  // work.
  async function saveAndOpen() {
    // A draft of an item that is on sale would list it a second time.
    if (args.mode === 'edit') return dismiss(() => openURL(link))
    // A dispatched thunk resolves even when it fails, so the result has to be matched; a try/catch
    // would not notice the failure.
    const result = await dispatch(saveDraft(id))
    if (saveDraft.fulfilled.match(result)) return dismiss(() => openURL(link))
    // On failure the dialog closes without opening the link, and a toast appears only if the
    // result holds an error to report.
    dismiss()
    if (errorResultOf(result)) showToast(t('listing:seller-restricted.error'))
  }

  return (
    <Dialog {...props}>
      <DialogContent
        title={t('listing:seller-restricted.title')}
        bodyText={t(args.mode === 'edit' ? 'listing:seller-restricted.edit-body' : 'listing:seller-restricted.body')}
        primaryButton={
          <TextButton
            kind="filledPrimary"
            title={t('listing:seller-restricted.cta')}
            disabled={isBusy}
            onPress={() => run(saveAndOpen)}
          />
        }
      />
    </Dialog>
  )
}

function ListingBannedDialog({ message }: { message: string }) {
  const { t } = useTranslation()
  const { dismiss, props } = useExceptionDialog()
  const { openURL } = useWeb()
  const { makeWebURL } = useVendaroURL()
  // The page opens as a follow-up, after the dialog has hidden.
  const open = (path: string) => dismiss(() => openURL(makeWebURL(path)))

  // The links inside the text are offered to screen readers as actions too. Each action is named
  // after its path, so the handler can pass the name straight to open(); renaming an action would
  // break its link.
  const terms = () => (
    <TaggedText
      text={t('listing:banned-item.terms')}
      typography="p4"
      color="mediumGray"
      links={{ 'terms-service-link': () => open(Paths.TOS), 'privacy-policy-link': () => open(Paths.PRIVACY_POLICY) }}
      accessibilityActions={[
        { name: Paths.TOS, label: t('common:tos') },
        { name: Paths.PRIVACY_POLICY, label: t('common:privacy-policy') },
      ]}
      style={styles.centered}
      onAccessibilityAction={({ nativeEvent }) => open(nativeEvent.actionName)}
    />
  )

  return (
    <Dialog {...props}>
      <DialogContent
        image={<Illustration source={bannedArt} size={ART_SIZE} />}
        title={t('listing:banned-item.title')}
        bodyText={(textProps) => (
          <>
            <Text {...textProps}>{t('listing:banned-item.body')}</Text>
            <Spacer spacing="xxSmall" />
            <Text {...textProps}>{message}</Text>
          </>
        )}
        primaryButton={<TextButton kind="filledPrimary" title={t('common:go-back')} onPress={() => dismiss()} />}
        footerText={terms}
      />
    </Dialog>
  )
}

function ListingWarnedDialog({ message }: { message: string }) {
  const { t } = useTranslation()
  const { dismiss, props } = useExceptionDialog()
  const { openPath } = useHelpCenter()
  // Resumes with the `send` step, while WarnedCTADialog resumes with `submit`.
  const anyway = useContinueAnyway('send')
  const learnMore = () => dismiss(() => openPath(HelpCenterUrlPaths.ARTICLE.AUTHENTICITY_GUIDELINE))

  return (
    <Dialog {...props}>
      <DialogContent
        image={<Illustration source={warnedArt} size={ART_SIZE} />}
        title={t('listing:warned-item.title')}
        bodyText={message}
        primaryButton={
          <TextButton kind="filledPrimary" title={t('listing:warned-item.learn-more')} onPress={learnMore} />
        }
        secondaryButton={<TextButton kind="text" title={anyway.title} onPress={() => dismiss(anyway.onPress)} />}
      />
    </Dialog>
  )
}

/**
 * The backend supplies the words and the app supplies the second action, so the continue button
 * bears the app's title and not the backend's.
 */
function WarnedCTADialog({ cta }: { cta: api.CallToAction }) {
  const image = <Illustration source={warnedArt} size={ART_SIZE} />
  return <ErrorCTADialog cta={cta} image={image} secondaryAction={useContinueAnyway('submit')} />
}

type Action = { title: string; onPress: () => void }
type CTAProps = { cta: api.CallToAction; image?: ReactNode; secondaryAction?: Action }

/** A dialog in the backend's own words. */
function ErrorCTADialog({ cta, image, secondaryAction }: CTAProps) {
  const { dismiss, props } = useExceptionDialog()
  const perform = usePerformCallToAction()

  // Builds a button from the backend's description, or gives undefined if there is none. The usual
  // kind applies only where the backend's button yields no kind of its own.
  function buttonOf(given: api.CallToAction['primaryButton'], usualKind: TextButtonKind, own?: Action) {
    if (!given?.button) return undefined
    const { size, kind = usualKind } = fromAPIButton(given.button)
    // Runs after the dialog has hidden. The backend's action comes first and the app's own
    // follows; either may be missing.
    const act = () => {
      if (given.action) perform(given.action)
      own?.onPress()
    }
    return <TextButton kind={kind} size={size} title={own?.title ?? given.button.title} onPress={() => dismiss(act)} />
  }
  // Dropping missing buttons moves a lone secondary button into the primary place: [undefined, B]
  // becomes [B]. It keeps its look, as the kind was chosen before the move.
  const [primary, secondary] = [
    buttonOf(cta.primaryButton, 'filledPrimary'),
    buttonOf(cta.secondaryButton, 'text', secondaryAction),
  ].filter(Boolean)
  // Held in a constant so that the check for a missing footer still counts for TypeScript inside
  // the function that renders it.
  const { footer } = cta

  return (
    <Dialog {...props}>
      <DialogContent
        image={image}
        title={cta.title}
        bodyText={cta.body}
        primaryButton={primary}
        secondaryButton={secondary}
        footerText={
          footer ? () => <AttributedString value={footer} typography="p4" style={styles.centered} /> : undefined
        }
      />
    </Dialog>
  )
}

const styles = StyleSheet.create({
  centered: { textAlign: 'center' },
})
