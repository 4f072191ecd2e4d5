/*
 * The second page of the lite form, for condition, tags, size, IMEI, category, brand and
 * description. The fields hold no state here: they read the surrounding form through hooks and
 * write back to the store, so both pages of the lite form work on the same listing. The footer
 * stands at the end of the scrolled content, which lets the seller submit without going back.
 */
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useListingContext } from '@/core/listing/listingContext'
import { makeSelectItemConditionWithId } from '@/core/master/masterSelectors'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { ActionChip, spacings, Text, TextField } from '@/design'
import { ListingBrand, ListingCategory, ListingSize } from '../details/detailRows'
import { useImeiField } from '../details/ListingIMEI'
import { ListingPage } from '../form/ListingFrame'
import { useMasterEntry } from '../hooks/useListingForm'
import { sell_condition_list_tap } from '../listingEvents'
import { updateCondition } from '../state/listingSlice'
import { ListingFooter } from '../submit/ListingFooter'
import { useDescriptionInput } from '../text/textFields'
import { useTagsInput } from '../text/useTagsInput'
import { LiteListingYouEarn } from './litePrice'
import { liteStyles } from './liteStyles'

/**
 * Caps the length of the whole tags text, not of a single tag.
 */
const MAX_TAGS_CHARS = 140

export function LiteListingOptionalDetailsScreen() {
  return (
    <ListingPage>
      <ScrollView keyboardShouldPersistTaps="handled">
        <LiteListingCondition />
        <LiteListingTags />
        <ListingSize />
        <LiteListingIMEI />
        <ListingCategory />
        <ListingBrand />
        <LiteListingDescription />
        <LiteListingYouEarn />
        <ListingFooter />
      </ScrollView>
    </ListingPage>
  )
}

/**
 * Shows the description of the chosen condition under the pills. Until there is one, a single
 * space holds the line open so that the fields below do not jump at the first choice, and the
 * blank line is hidden from screen readers.
 */
function LiteListingCondition() {
  const { t } = useTranslation()
  const chosen = useMasterEntry(makeSelectItemConditionWithId, 'conditionId')
  return (
    <View style={styles.condition}>
      <Text typography="h6" style={styles.inset}>
        {t('listing:lite-listing.labels.condition')}
      </Text>
      <ConditionsPills chosenId={chosen?.id} />
      <Text typography="p4" color="mediumGray" aria-hidden={!chosen} style={styles.inset}>
        {chosen?.description ?? ' '}
      </Text>
    </View>
  )
}

/**
 * Without a chosen id no pill is selected. Both this row and the page around it let taps through
 * while the keyboard is up; otherwise the first tap would just close the keyboard.
 */
function ConditionsPills({ chosenId }: { chosenId?: number }) {
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const conditions = useAppSelector((state) => state.entity.masterSet.itemConditions)

  function choose(conditionId: number) {
    // The form is updated before the event is sent, so the event reports the condition just chosen
    // and not the previous one.
    dispatch(updateCondition({ id, conditionId }))
    dispatch(sell_condition_list_tap.trackThunk(id))
  }

  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.inset, styles.pills]}
    >
      {conditions.map((condition) => (
        <ActionChip
          key={condition.id}
          chipKind="choice"
          design={{ kind: 'labelOnly', label: condition.name }}
          selected={condition.id === chosenId}
          onPress={() => choose(condition.id)}
        />
      ))}
    </ScrollView>
  )
}

function LiteListingTags() {
  const { t } = useTranslation()
  // The field shows the hook's parsed text rather than the raw input, so what the seller types may
  // come back changed. Capitalization and correction are off, as they would alter tags.
  const { parsedTags, onChangeText } = useTagsInput()
  return (
    <TextField
      kind="textarea"
      textAreaMinHeight={0}
      autoCapitalize="none"
      autoCorrect={false}
      label={t('listing:hashtags-title')}
      placeholder={t('listing:hashtags-placeholder')}
      maxLength={MAX_TAGS_CHARS}
      value={parsedTags}
      style={liteStyles.field}
      onChangeText={onChangeText}
    />
  )
}

function LiteListingIMEI() {
  const { t } = useTranslation()
  // The hook decides whether the field applies and supplies its value and handlers. They are
  // spread first, so the props written here win over any of the same name.
  const { shouldShow, errorMessage, input } = useImeiField()
  if (!shouldShow) return null
  return (
    <TextField
      {...input}
      kind="text"
      hideClearButton
      hideCharacterCount
      label={t('listing:imei')}
      helperText={errorMessage ? { pattern: 'error', text: errorMessage } : undefined}
      style={liteStyles.field}
    />
  )
}

/**
 * Value and handlers come from the hook; the minimum height of 0 lets the empty field start small
 * instead of reserving room for several lines.
 */
function LiteListingDescription() {
  const { t } = useTranslation()
  return (
    <TextField
      {...useDescriptionInput()}
      kind="textarea"
      textAreaMinHeight={0}
      label={t('listing:lite-listing.labels.description')}
      style={liteStyles.field}
    />
  )
}

const styles = StyleSheet.create({
  condition: { paddingVertical: spacings.xxSmall },
  inset: { paddingHorizontal: spacings.xSmall },
  pills: { gap: spacings.tiny, paddingVertical: spacings.xxSmall },
})
