import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { SearchKeyword } from '@/core/search/SearchKeyword'
import { colors, Icon, IconButton, LabelChip, ListItem, OptionsMenu, PlatformPressable, spacings } from '@/design'
import type { api } from '@/schema/api'
import { PreviewItemsList, PreviewItemsRow } from './PreviewItems'
import { type Origin, useSavedSearchActions } from './useSavedSearchActions'

const HIGHEST_SHOWN_COUNT = 99

type Props = {
  condition: api.SearchCondition
  origin: Origin
  /** The backend hasn't named its id yet, so nothing can be done with it. */
  isBeingSaved: boolean
}

export function SavedSearchItem({ condition, origin, isBeingSaved }: Props) {
  const { t } = useTranslation()
  const { isPinned, open, remove, togglePin, trackMenu } = useSavedSearchActions(condition, origin)
  const previewVariant = useExperiment('app-saved-search-tap-behaviour')
  if (!condition.criteria) return null

  const options = [
    {
      label: t('common:remove'),
      name: t('saved-searches:a11y.remove-saved-search'),
      destructive: true,
      onPress: remove,
    },
    isPinned
      ? {
          label: t('saved-searches:unpin-label'),
          name: t('saved-searches:a11y.unpin-saved-search'),
          onPress: togglePin,
        }
      : { label: t('saved-searches:pin-label'), name: t('saved-searches:a11y.pin-saved-search'), onPress: togglePin },
  ].filter(() => !isBeingSaved)

  const menu = (
    <OptionsMenu
      options={options}
      trigger={({ openMenu }, ref) => (
        <IconButton
          ref={ref}
          type={{ name: 'iconOnly' }}
          iconKind="more_24"
          iconColor={colors.mediumGray}
          accessibilityLabel={t('accessibility:more-options')}
          style={styles.dots}
          onPress={() => {
            trackMenu()
            openMenu()
          }}
        />
      )}
    />
  )

  return (
    <>
      <PlatformPressable
        disabled={isBeingSaved}
        accessibilityActions={options.map(({ name }) => ({ name, label: name }))}
        onAccessibilityAction={({ nativeEvent }) =>
          options.find(({ name }) => name === nativeEvent.actionName)?.onPress()
        }
        onPress={open}
      >
        <ListItem
          style={styles.row}
          bodyContent={
            <View style={styles.body}>
              {isPinned && <Icon kind="pin_16" color={colors.mediumGray} style={styles.pin} />}
              <SearchKeyword criteria={condition.criteria} />
            </View>
          }
          endContent={
            <View style={styles.end}>
              {condition.newItemCount > 0 && <NewItemsChip count={condition.newItemCount} />}
              {menu}
            </View>
          }
        />
        {previewVariant === BaseExperimentVariant.CONTROL && <PreviewItemsRow condition={condition} />}
      </PlatformPressable>
      {previewVariant === BaseExperimentVariant.DEFAULT && (
        <PreviewItemsList condition={condition} onPressSeeAll={open} />
      )}
    </>
  )
}

function NewItemsChip({ count }: { count: number }) {
  const { t } = useTranslation()
  const sanitizedCount = count > HIGHEST_SHOWN_COUNT ? `${HIGHEST_SHOWN_COUNT}+` : String(count)
  return (
    <LabelChip
      kind="emphasis"
      title={t('saved-searches:new', { sanitizedCount })}
      accessibilityLabel={t(count === 1 ? 'common:new-count-one' : 'common:new-count', { sanitizedCount })}
      style={styles.chip}
    />
  )
}

const styles = StyleSheet.create({
  row: { paddingVertical: spacings.xSmall },
  body: { flexDirection: 'row', gap: spacings.tiny },
  pin: { marginTop: 3 },
  end: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  chip: { alignSelf: 'center' },
  dots: { marginEnd: -3 },
})
