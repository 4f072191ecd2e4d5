import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { CurrencyInput } from '@/core/money/CurrencyInput'
import { useAllowsCents } from '@/core/offer/offerHooks'
import { Divider, Illustration, maxFontSizeMultipliers, Switch, spacings, Text } from '@/design'
import type { useMinimumPrice } from './smartPricingHooks'

type Texts = { title: string; subtext: string }

export function ListingSmartHeadline({ title, subtext, option }: Texts & { option?: ReactNode }) {
  return (
    <View style={styles.group}>
      <View style={styles.row}>
        <Text
          typography="h1"
          accessibilityRole="header"
          maxFontSizeMultiplier={maxFontSizeMultipliers.standard}
          style={styles.fill}
        >
          {title}
        </Text>
        {option}
      </View>
      <Text typography="p2">{subtext}</Text>
    </View>
  )
}

export function ListingStartIconSubText({ art, title, subtext }: Texts & { art: number }) {
  return (
    <View style={styles.row}>
      <Illustration source={art} size={48} />
      <RowTexts title={title} subtext={subtext} />
    </View>
  )
}

const RowTexts = ({ title, subtext }: Texts) => (
  <View style={[styles.fill, styles.texts]}>
    <Text typography="h5">{title}</Text>
    <Text typography="p3" color="mediumGray">
      {subtext}
    </Text>
  </View>
)

type SwitchProps = Texts & { switchValue: boolean; onValueChanged: (value: boolean) => void }

export function ListingSmartOfferSwitch({ title, subtext, switchValue, onValueChanged }: SwitchProps) {
  return (
    <>
      <Divider />
      <View style={styles.row}>
        <RowTexts title={title} subtext={subtext} />
        <Switch value={switchValue} accessibilityLabel={title} onValueChange={onValueChanged} />
      </View>
    </>
  )
}

type MinimumProps = {
  amount: ReturnType<typeof useMinimumPrice>
  disabled: boolean
  hasLargeTitle: boolean
  /** Stands under the field. */
  children?: ReactNode
}

export function MinimumPrice({ amount, disabled, hasLargeTitle, children }: MinimumProps) {
  const { t } = useTranslation()
  const title = t('listing:set-min-price.title')
  return (
    <View style={[styles.group, disabled && styles.disabled]}>
      <Text typography={hasLargeTitle ? 'h3' : 'h6'} style={styles.fieldTitle}>
        {title}
      </Text>
      <CurrencyInput
        typography="p2"
        value={amount.value}
        editable={!disabled}
        allowDecimals={useAllowsCents()}
        enablesReturnKeyAutomatically
        accessibilityLabel={title}
        onChangeValue={amount.onChange}
      />
      <Divider />
      {children}
      <Text typography="p4" color="mediumGray">
        {t('listing:set-min-price.selling-fee')}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  group: { gap: spacings.tiny },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  fill: { flex: 1 },
  texts: { gap: spacings.micro },
  fieldTitle: { marginBottom: spacings.micro },
  disabled: { opacity: 0.5 },
})
