/*
 * Draws a terms text with two links, one to the terms and one to the privacy policy. A touch and
 * an accessibility action end in the same two openers, which turn the given address into a web URL
 * and open it.
 */
import { useTranslation } from 'react-i18next'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import { TaggedText, type TextProps } from '@/design'

type Props = Omit<TextProps, 'children'> & { text: string; businessName: string; termsURL: string; privacyURL: string }

/** A phone's screen reader cannot enter a text, so each of its two links is also an action. */
export function TermsText({ businessName, termsURL, privacyURL, ...props }: Props) {
  const { t } = useTranslation()
  const { openURL } = useWeb()
  const { makeWebURL } = useVendaroURL()
  const openTerms = () => openURL(makeWebURL(termsURL))
  const openPrivacy = () => openURL(makeWebURL(privacyURL))
  // The translated label is both the action's name and its key here, so the name in the event
  // leads back to the opener.
  const actions = new Map([
    [t('local-delivery:privacy-policy-link-label', { businessName }), openPrivacy],
    [t('local-delivery:terms-link-label', { businessName }), openTerms],
  ])

  // The caller's props are spread last, so a typography given there replaces p3.
  return (
    <TaggedText
      typography="p3"
      links={{ 'terms-service-link': openTerms, 'privacy-policy-link': openPrivacy }}
      accessibilityActions={[...actions.keys()].map((label) => ({ name: label, label }))}
      onAccessibilityAction={({ nativeEvent }) => actions.get(nativeEvent.actionName)?.()}
      {...props}
    />
  )
}
