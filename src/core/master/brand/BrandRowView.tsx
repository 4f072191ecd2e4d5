/*
 * Renders one row of the brand list by its kind and reports a press as a selection. Headings are
 * plain titles; the other rows share one button, which has a checkbox only when it is given a
 * checked state. Whether selectedBrands is passed decides between choosing several brands and
 * choosing one. Nothing is stored here: the caller updates the selection and passes it back.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { Checkbox, type ColorKey, PlatformPressable, SectionTitle, spacings, Text } from '@/design'
import type { api } from '@/schema/api'
import type { BrandRow, BrandSelection } from './brandRows'

interface Props {
  row: BrandRow
  keyword: string
  selectedBrands?: readonly api.ItemBrand[]
  testID?: string
  onSelect: (selection: BrandSelection) => void
}

export function BrandRowView({ row, keyword, selectedBrands, testID, onSelect }: Props) {
  const { t } = useTranslation()

  switch (row.kind) {
    case 'header':
      return <SectionTitle title={row.title} textProps={{ numberOfLines: 1 }} />
    case 'any-brand':
      // An empty array is truthy, so a multiple choice with nothing chosen lands here and shows
      // "any" as checked. Only a missing list gives the row that reports "none".
      return selectedBrands ? (
        <Choice
          label={t('brand-select:brand-any')}
          checked={selectedBrands.length === 0}
          onPress={() => onSelect({ kind: 'any' })}
        />
      ) : (
        <Choice label={t('brand-select:no-brand-not-sure')} onPress={() => onSelect({ kind: 'none' })} />
      )
    // The row itself holds no name, so label and selection both take the keyword as it was passed
    // in, untrimmed.
    case 'request-brand':
      return (
        <Choice
          label={t('brand-select:brand-request-to-add', { name: keyword })}
          color="primary"
          onPress={() => onSelect({ kind: 'request', name: keyword })}
        />
      )
    // No checkbox even in a multiple choice: a chosen brand has its own "selected-brand" row for
    // that.
    case 'suggestion':
      return (
        <Choice label={row.brand.name} color="primary" onPress={() => onSelect({ kind: 'brand', id: row.brand.id })} />
      )
    // Covers "brand" and "selected-brand". Brands are compared by id, so separate objects for one
    // brand still match. Without selectedBrands the result is undefined, which means no checkbox.
    default:
      return (
        <Choice
          label={row.brand.name}
          checked={selectedBrands?.some(({ id }) => id === row.brand.id)}
          testID={testID}
          onPress={() => onSelect({ kind: 'brand', id: row.brand.id })}
        />
      )
  }
}

interface ChoiceProps {
  label: string
  color?: ColorKey
  /** Absent: a row without a checkbox. */
  checked?: boolean
  testID?: string
  onPress: () => void
}

function Choice({ label, color, checked, ...props }: ChoiceProps) {
  // False and undefined differ here: false draws an empty checkbox, undefined draws none and makes
  // the row a button for screen readers.
  const hasCheckbox = checked !== undefined

  return (
    <PlatformPressable
      accessibilityRole={hasCheckbox ? 'checkbox' : 'button'}
      aria-checked={checked}
      style={styles.row}
      {...props}
    >
      {hasCheckbox && (
        <View style={styles.checkbox}>
          <Checkbox checked={checked} />
        </View>
      )}
      <Text typography="p2" color={color} numberOfLines={2} style={styles.label}>
        {label}
      </Text>
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  // The end stays clear of the letter bar.
  row: { flexDirection: 'row', alignItems: 'center', padding: spacings.xSmall, paddingEnd: spacings.medium },
  checkbox: { margin: -2, marginEnd: spacings.xxSmall - 2 },
  label: { flexShrink: 1 },
})
