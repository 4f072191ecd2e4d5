import { useTranslation } from 'react-i18next'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { FollowedRow } from '@/core/search/FollowedRow'
import { SearchKeyword } from '@/core/search/SearchKeyword'
import type { api } from '@/schema/api'
import { PreviewItemsList, PreviewItemsRow } from './PreviewItems'
import { type Origin, useSavedSearchActions } from './useSavedSearchActions'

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

  return (
    <>
      <FollowedRow
        isPinned={isPinned}
        newItemCount={condition.newItemCount}
        options={options}
        disabled={isBeingSaved}
        below={previewVariant === BaseExperimentVariant.CONTROL && <PreviewItemsRow condition={condition} />}
        onPress={open}
        onMenuOpen={trackMenu}
      >
        <SearchKeyword criteria={condition.criteria} />
      </FollowedRow>
      {previewVariant === BaseExperimentVariant.DEFAULT && (
        <PreviewItemsList condition={condition} onPressSeeAll={open} />
      )}
    </>
  )
}
