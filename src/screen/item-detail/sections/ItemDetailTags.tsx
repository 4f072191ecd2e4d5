/*
 * Shows the hashtags of an item in one of two places, chosen by an experiment: as chips in a block
 * of their own or as a row within the overview. Both components read the same experiment and test
 * it with opposite conditions, so at most one of them is visible. useTags prepares the labels and
 * the tap handlers for both, which keeps search and tracking the same wherever a tag appears.
 */
import { Fragment, type ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useTruncateString } from '@/core/format/labels'
import { useCompactNumberFormat } from '@/core/format/numberHooks'
import { item_hashtag_tap } from '@/core/item/itemEvents'
import { makeSelectItemDetails, useItemSelector } from '@/core/item/itemSelectors'
import { MAX_NUM_OF_CHARS_PER_HASHTAG, MAX_NUM_OF_TAGS } from '@/core/listing/listingLimits'
import { useHashtagNavigation } from '@/core/search/hooks/useHashtagNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { ActionChip, InfoListItem, Link, SectionTitle, spacings, TextButton } from '@/design'
import { ItemDetailItemDetailsBodyWrapper } from './ItemDetailItemDetailsBodyWrapper'

type Props = { itemId: string }
type Tag = { name: string; label: string; shortLabel: string; onPress: () => void }

/** The tags as a block of their own, unless the experiment puts them into the overview. */
export function ItemDetailTags({ itemId }: Props) {
  const { t } = useTranslation()
  const tags = useTags(itemId)
  const variant = useExperiment('app-idp-hashtag-treatment')
  // The exact counterpart of the check in HashTagListItem. Change both together, or the tags will
  // show twice or not at all.
  if (tags.length === 0 || variant >= BaseExperimentVariant.EXPERIMENT) return null
  return (
    <>
      <SectionTitle title={t('listing:tags')} />
      <ItemDetailItemDetailsBodyWrapper style={[styles.wrapping, styles.chips]}>
        {tags.map(({ name, label, shortLabel, onPress }) => (
          <ActionChip
            key={name}
            chipKind="button"
            design={{ kind: 'labelOnly', label: shortLabel }}
            accessibilityLabel={label}
            onPress={onPress}
          />
        ))}
      </ItemDetailItemDetailsBodyWrapper>
    </>
  )
}

/**
 * Maps the experiment variant to the look of a tag in the overview row: 2 is a link, 3 and 4 are
 * text buttons that differ in their kind. A new variant at or above EXPERIMENT needs an entry
 * here, since the lookup gives nothing without one.
 */
const looksByVariant: Record<number, (tag: Tag) => ReactNode> = {
  2: ({ label, onPress }) => (
    <Link typography="p2" onPress={onPress}>
      {label}
    </Link>
  ),
  3: ({ label, onPress }) => <TextButton kind="text" size="small" omitPadding title={label} onPress={onPress} />,
  4: ({ label, onPress }) => <TextButton kind="textSubtle" size="small" omitPadding title={label} onPress={onPress} />,
}

export function HashTagListItem({ itemId }: Props) {
  const { t } = useTranslation()
  const tags = useTags(itemId)
  const variant = useExperiment('app-idp-hashtag-treatment')
  if (tags.length === 0 || variant < BaseExperimentVariant.EXPERIMENT) return null
  const body = (
    <View style={styles.wrapping}>
      {tags.map((tag) => (
        <Fragment key={tag.name}>{looksByVariant[variant]?.(tag)}</Fragment>
      ))}
    </View>
  )
  return <InfoListItem kind="horizontal" verticalPaddingKind="small" title={t('listing:tags')} body={body} />
}

/**
 * Builds what the views need from the stored hashtags, cut to the first MAX_NUM_OF_TAGS. Details
 * that are not loaded yet count as an empty list, and both callers then render nothing.
 */
function useTags(itemId: string): Tag[] {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { navigate } = useHashtagNavigation()
  const { toCompactForm } = useCompactNumberFormat()
  const truncate = useTruncateString()
  const hashtags = useItemSelector(makeSelectItemDetails, itemId)?.hashtags ?? []

  return hashtags.slice(0, MAX_NUM_OF_TAGS).map(({ name, itemCount }) => {
    // Names may arrive with or without the sign: 'vintage' and '#vintage' both become '#vintage'.
    const keyword = name.startsWith('#') ? name : `#${name}`
    // The count is added after any shortening, so a long name can't push it out of the chip. A
    // count of 0 leaves just the tag.
    const labelOf = (hashTag: string) =>
      itemCount > 0 ? t('item-detail:hashtags-count', { hashTag, itemCount: toCompactForm(itemCount) }) : hashTag
    // label keeps the full tag, and the chips use it for screen readers while they display
    // shortLabel.
    return {
      name,
      label: labelOf(keyword),
      shortLabel: labelOf(truncate(keyword, MAX_NUM_OF_CHARS_PER_HASHTAG)),
      onPress() {
        // The search wants the tag without its sign, so '#vintage' is passed as 'vintage'. The
        // event below gets the name as it was stored.
        navigate({ hashtag: keyword.slice(1) })
        dispatch(item_hashtag_tap.trackThunk({ itemId, tag: name }))
      },
    }
  })
}

const styles = StyleSheet.create({
  wrapping: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.tiny },
  chips: { paddingTop: spacings.tiny, paddingBottom: spacings.micro },
})
