/*
 * Shows one of two notices about the identity check, as a system alert on iOS and as an
 * illustrated dialog elsewhere. Both go through the same inner function, which takes the texts and
 * buttons and adapts them to the platform. An error is sorted by its reason: a review in progress
 * gets the notice about waiting, anything else the one that leads to the verification.
 */
import { useMemo } from 'react'
import { Platform } from 'react-native'
import { openRoute } from '@/core/navigation/openRoute'
import { showAlertOnce } from '@/core/ui/useAlert'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { AttributedString, Illustration, useDialog } from '@/design'
import identityArt from '@/design/art/identity-check.svg'
import { t } from '@/locales/i18n'
import { api } from '@/schema/api'

type Button = { title: string; onPress: () => void }
/**
 * The order of the buttons counts: in the dialog the first is the primary one and the second the
 * secondary one, and a third would not appear there.
 */
type Notice = { title: string; body: string; styledBody?: api.AttributedString | null; buttons: Button[] }

/** Tells the user that their identity must be verified, or is being checked. */
export function useCipGlobalDialog() {
  const { showDialog } = useDialog()
  const { openPath } = useHelpCenter()

  // Keeps both returned functions the same between renders, so callers can list them as effect
  // dependencies.
  return useMemo(() => {
    const learnMore = {
      title: t('cip:learn-more'),
      onPress: () => openPath(HelpCenterUrlPaths.ARTICLE.CIP_VERIFICATION),
    }

    function show({ title, body, styledBody, buttons }: Notice) {
      if (Platform.OS === 'ios') {
        const actionButtons = buttons.map(({ title, onPress }) => ({ text: title, onPress }))
        // The alert gets plain text, so a styled body is reduced to its string, and the plain body
        // steps in when there is none.
        return showAlertOnce('cip', { title, message: styledBody?.string ?? body, actionButtons })
      }
      showDialog({
        title,
        bodyText: styledBody ? (textProps) => <AttributedString {...textProps} value={styledBody} /> : body,
        image: <Illustration source={identityArt} size={120} />,
        buttonOrientation: 'vertical',
        primaryButtonProps: buttons[0],
        secondaryButtonProps: buttons[1],
      })
    }

    const showInProgressDialog = () =>
      show({ title: t('cip:cip-in-review-title'), body: t('cip:cip-in-review-body'), buttons: [learnMore] })

    function showCipGlobalDialog({ cipError, message }: api.Error) {
      // An error without cipError also falls through to the notice below, with its own message as
      // the body.
      if (cipError?.reason === api.CipError.CipErrorReason.CIP_REVIEW_IN_PROGRESS) return showInProgressDialog()
      show({
        title: t('cip:cip-required-dialog-title'),
        body: message,
        styledBody: cipError?.message,
        buttons: [{ title: t('cip:go-to-verification'), onPress: () => openRoute('CipVerification') }, learnMore],
      })
    }

    return { showCipGlobalDialog, showInProgressDialog }
  }, [showDialog, openPath])
}
