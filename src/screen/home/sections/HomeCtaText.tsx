import { StyleSheet } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { AttributedString, PlatformPressable, spacings, useHorizontalPadding } from '@/design'
import { api } from '@/schema/api'

export function HomeCtaText({ content: { action, attributedString } }: { content: api.HomeCtaTextContent }) {
  const navigation = useAppNavigation()
  const padding = useHorizontalPadding()
  const { NO_ACTION, VIEW_DRAFTS } = api.HomeCtaTextContent.Action
  if (!attributedString) return null

  function act() {
    if (action !== VIEW_DRAFTS) return
    navigation.navigate('ListingStack', { mode: 'new', source: { kind: 'draft-list', navigationSource: 'sell' } })
  }

  return (
    <PlatformPressable disabled={action === NO_ACTION} style={[styles.line, padding]} onPress={act}>
      <AttributedString value={attributedString} typography="p3" style={styles.text} />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  line: { paddingVertical: spacings.xxSmall },
  text: { textAlign: 'center' },
})
