/*
 * Shows a card with a title, a description and an amount reached out of a target, plus one text
 * button. Both amounts go through the same currency formatter, and the target is nested in the
 * larger text so that it flows on the same line in a lighter colour.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { Frame, spacings, Text, TextButton, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'

export function HomeProgressContent({ content }: { content: api.ProgressContent }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()

  // LIST opens a new listing. Any other action value leaves the tap without effect, though the
  // button is still drawn with its label.
  function act() {
    if (content.action === api.ProgressContent.Action.LIST) navigation.navigate('ListingStack', { mode: 'new' })
  }

  // useHorizontalMargin is a hook called inside the JSX, so no early return may be placed above
  // this one.
  return (
    <Frame withShadow style={[styles.card, useHorizontalMargin()]} contentContainerStyle={styles.row}>
      <View style={styles.texts}>
        <Text typography="h5">{content.title}</Text>
        <Text typography="p4" color="mediumGray">
          {content.description}
        </Text>
        <Text typography="h1">
          {t('home:progress-out-of', { currentValue: formatCurrency(content.currentValue) })}
          <Text color="lightGray">{formatCurrency(content.targetValue)}</Text>
        </Text>
      </View>
      <TextButton kind="text" size="small" omitPadding title={content.actionLabel} onPress={act} />
    </Frame>
  )
}

const styles = StyleSheet.create({
  card: { marginTop: spacings.standard, marginBottom: spacings.tiny },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacings.tiny, padding: spacings.xSmall },
  texts: { flex: 1, gap: spacings.micro },
})
