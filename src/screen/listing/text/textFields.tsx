import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native'
import { doNothing } from '@/core/api/errorHandlers'
import { useListingContext } from '@/core/listing/listingContext'
import { MAX_DESCRIPTION_CHARS, MAX_NAME_CHARS } from '@/core/listing/listingLimits'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { growsWithText, ListDivider, PlatformPressable, spacings, Text, TextInput } from '@/design'
import { api } from '@/schema/api'
import { useListingForm } from '../hooks/useListingForm'
import { sell_description_tap, sell_title_tap } from '../listingEvents'
import { fetchShippingState } from '../operations/deliveryOperations'
import { fetchPriceSuggestion } from '../operations/priceOperations'
import { updateDescription } from '../state/listingSlice'

type CountProps = { count: number; max: number; accessibilityLabel?: string; style?: StyleProp<TextStyle> }

export function ListingCharacterCount({ count, max, accessibilityLabel, style }: CountProps) {
  const { t } = useTranslation()
  return (
    <Text
      typography="p4"
      color="mediumGray"
      accessibilityLabel={accessibilityLabel ?? t('accessibility:character-count', { count, max })}
      style={[styles.count, style]}
    >
      {`${count}/${max}`}
    </Text>
  )
}

export function ListingName() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { id } = useListingContext()
  const name = useListingForm((form) => form.sellItem.name)

  function edit() {
    dispatch(sell_title_tap.trackThunk(id))
    navigation.navigate('ListingNameEdit')
  }

  return (
    <>
      <PlatformPressable
        accessibilityLabel={t('listing:a11y.name.label', { value: name })}
        accessibilityHint={t('listing:a11y.name.hint')}
        style={[styles.field, styles.row]}
        onPress={edit}
      >
        <Text typography="p3" color={name ? 'darkGray' : 'mediumGray'} style={styles.name}>
          {name || t('listing:name-placeholder')}
        </Text>
        <ListingCharacterCount count={name.length} max={MAX_NAME_CHARS} />
      </PlatformPressable>
      <ListDivider />
    </>
  )
}

/** The input's props, in the regular and in the lite form. */
export function useDescriptionInput() {
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  return {
    value: useListingForm((form) => form.sellItem.description),
    maxLength: MAX_DESCRIPTION_CHARS,
    returnKeyType: 'default',
    blurOnSubmit: false,
    onFocus: () => dispatch(sell_description_tap.trackThunk(id)),
    onChangeText: (description: string) => dispatch(updateDescription({ id, description })),
  } as const
}

export function ListingDescription() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const input = useDescriptionInput()
  const lastRefreshed = useRef<string>(undefined)

  function refreshSuggestions() {
    if (lastRefreshed.current === input.value) return
    lastRefreshed.current = input.value
    const operation = api.ListingUserOperationType.LISTING_USER_OPERATION_UPDATE_SUGGESTION_SEED
    dispatch(fetchPriceSuggestion(id), doNothing)
    dispatch(fetchShippingState({ id, operation }), doNothing)
  }

  return (
    <>
      <View style={styles.field}>
        <TextInput
          {...input}
          multiline
          scrollEnabled={false}
          typography="p3"
          placeholder={t('listing:description-placeholder')}
          accessibilityLabel={t('common:description')}
          style={styles.description}
          onBlur={refreshSuggestions}
        />
        <ListingCharacterCount count={input.value.length} max={MAX_DESCRIPTION_CHARS} />
      </View>
      <ListDivider />
    </>
  )
}

const styles = StyleSheet.create({
  field: { paddingVertical: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  name: { flex: 1 },
  description: { minHeight: 72, textAlignVertical: 'top', ...growsWithText },
  count: { marginStart: 'auto' },
})
