import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useListingContext } from '@/core/listing/listingContext'
import { MAX_NUM_OF_TAGS } from '@/core/listing/listingLimits'
import { useAppDispatch } from '@/core/store/hooks'
import { ListDivider, spacings, TextField, type TextFieldProps } from '@/design'
import { useListingForm } from '../hooks/useListingForm'
import { updateIsHashtagLengthExceeded } from '../state/listingSlice'
import { AutocompleteHashTags } from './AutocompleteHashTags'
import { ListingCharacterCount } from './textFields'
import { hasLongTag, useTagsInput } from './useTagsInput'

export function ListingTags({ setIsScrollEnabled }: { setIsScrollEnabled: (isEnabled: boolean) => void }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const { parsedTags, tags, onChangeText } = useTagsInput()
  const suggests = useExperiment('app-hashtag-in-listing') >= BaseExperimentVariant.EXPERIMENT
  const isTooLong = hasLongTag(tags)
  const isFlagged = useListingForm((form) => form.isHashtagLengthExceeded)
  const count = parsedTags.split('#').length - 1

  useEffect(() => {
    if (isFlagged !== isTooLong) dispatch(updateIsHashtagLengthExceeded({ id, isHashtagLengthExceeded: isTooLong }))
  }, [dispatch, id, isFlagged, isTooLong])

  const field = {
    kind: 'textarea',
    textAreaMinHeight: 0,
    typography: 'p3',
    autoCapitalize: 'none',
    autoCorrect: false,
    showDivider: false,
    hideClearButton: true,
    placeholder: t('listing:hashtags-placeholder'),
    accessibilityLabel: t('listing:hashtags-title'),
    helperText: { pattern: isTooLong ? 'error' : 'normal', text: t('listing:hashtag-limitation-text') },
    helperTextStyle: styles.helper,
    style: styles.field,
    value: parsedTags,
    onChangeText,
  } satisfies TextFieldProps

  return (
    <>
      <View>
        {suggests ? (
          <AutocompleteHashTags {...field} setIsScrollEnabled={setIsScrollEnabled} />
        ) : (
          <TextField {...field} />
        )}
        <ListingCharacterCount
          count={count}
          max={MAX_NUM_OF_TAGS}
          accessibilityLabel={t('listing:a11y.tag-count', { used: count, max: MAX_NUM_OF_TAGS })}
          style={styles.count}
        />
      </View>
      <ListDivider />
    </>
  )
}

const styles = StyleSheet.create({
  field: { paddingVertical: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
  helper: { marginTop: 0, marginEnd: spacings.large },
  count: { position: 'absolute', end: spacings.xSmall, bottom: spacings.xxSmall },
})
