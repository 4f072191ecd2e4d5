import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { CurrencyInput } from '@/core/money/CurrencyInput'
import { useAllowsCents } from '@/core/offer/offerHooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { ErrorText, Frame, spacings, TaggedText, Text, TextButton } from '@/design'
import { ListingDraftThumbnail } from '../drafts/ListingDraftThumbnail'
import { useListingForm } from '../hooks/useListingForm'
import { ListingSimilarItems } from './ListingSimilarItems'
import { PriceSuggestionFlag } from './PriceSuggestionFlag'
import { PriceSuggestionSlider } from './PriceSuggestionSlider'
import { isOnScale } from './sliderScale'
import { usePriceEdit } from './usePriceEdit'

export function ListingPriceEditScreen() {
  const { t } = useTranslation()
  const edit = usePriceEdit()
  const { entry, change } = edit

  return (
    <FormScreen
      contentStyle={styles.content}
      footer={
        <TextButton
          kind="filledPrimary"
          title={t('common:next')}
          disabled={!edit.canGoOn}
          onPress={edit.onNextButtonPress}
        />
      }
    >
      <Header />
      <View style={styles.amount}>
        <CurrencyInput
          centered
          typography="h0"
          value={entry.inputValue}
          allowDecimals={useAllowsCents()}
          autoFocus={!entry.isSliderVisible}
          accessibilityLabel={t('listing:price-title')}
          style={styles.input}
          onChangeValue={(value) => change({ type: 'textInputChange', value })}
        />
        <View style={styles.verdict}>
          <Verdict {...edit} />
        </View>
      </View>
      {entry.isSliderVisible && (
        <View>
          <PriceSuggestionFlag section={entry.section} isOnScale={isOnScale(entry.price, entry.sliderIntervals)} />
          <PriceSuggestionSlider
            intervals={entry.sliderIntervals}
            nextPosition={entry.nextPosition}
            onSlidingStart={() => change({ type: 'slidingStarted' })}
            onPositionChange={(position) => change({ type: 'positionChange', position })}
            onSlidingEnd={() => change({ type: 'slidingEnded' })}
          />
        </View>
      )}
      <ListingSimilarItems price={entry.price} />
    </FormScreen>
  )
}

function Header() {
  const { t } = useTranslation()
  const name = useListingForm((form) => form.sellItem.name)
  const uri = useListingForm((form) => form.photos[0]?.uri)
  return (
    <View style={styles.header}>
      <Frame>
        <ListingDraftThumbnail photoUrl={uri} size={48} />
      </Frame>
      <View style={styles.titles}>
        <Text typography="h2" accessibilityRole="header">
          {t('listing:price-edit.title')}
        </Text>
        {name !== '' && (
          <Text typography="p3" color="mediumGray" numberOfLines={1}>
            {name}
          </Text>
        )}
      </View>
    </View>
  )
}

function Verdict({ errorMessage, earnings, hasEarningsFailed, retryEarnings }: ReturnType<typeof usePriceEdit>) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  if (errorMessage) {
    return <ErrorText style={styles.centered}>{errorMessage}</ErrorText>
  }
  if (hasEarningsFailed) {
    return (
      <>
        <Text typography="p3" color="mediumGray" style={styles.centered}>
          {t('listing:price-edit.earnings-failed')}
        </Text>
        <TextButton kind="text" size="small" title={t('common:retry')} onPress={retryEarnings} />
      </>
    )
  }
  if (earnings === undefined) return null
  return <TaggedText typography="p2" text={t('listing:price-edit.you-earn', { amount: formatCurrency(earnings) })} />
}

const styles = StyleSheet.create({
  content: { maxWidth: '100%', paddingHorizontal: 0, gap: spacings.tiny },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall, paddingHorizontal: spacings.xSmall },
  titles: { flex: 1 },
  amount: { gap: spacings.micro, paddingTop: spacings.medium, paddingHorizontal: spacings.xSmall },
  input: { minHeight: 44 },
  // As high as two lines, so that the slider stays where it is while the earnings come and go.
  verdict: { minHeight: 56, alignItems: 'center' },
  centered: { textAlign: 'center' },
})
