/*
 * Offers the sort orders that the last accepted answer named as available, with the applied one
 * selected. The choice goes back through the route's onSortSelected callback, so loading stays
 * with the screen that opened the sheet.
 */
import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppSelector } from '@/core/store/hooks'
import { BottomSheetOptionsList } from '@/core/ui/sheet/BottomSheetOptionsList'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { api } from '@/schema/api'

const Kind = api.FollowingHashtagsSortKind

/**
 * Gives each order its translation key. An order without an entry here isn't offered.
 */
const LABELS = [
  { kind: Kind.FOLLOWING_HASHTAGS_SORT_KIND_ALPHABETICALLY_ASC, key: 'alphabetically' },
  { kind: Kind.FOLLOWING_HASHTAGS_SORT_KIND_RECENTLY_ADDED, key: 'recently-added' },
  { kind: Kind.FOLLOWING_HASHTAGS_SORT_KIND_NO_OF_NEW_RESULTS, key: 'newest' },
  { kind: Kind.FOLLOWING_HASHTAGS_SORT_KIND_MOST_RECENTLY_USED, key: 'recently-used' },
] as const

export function HomeFollowingHashtagsSortBottomSheet() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { onSortSelected } = useAppRouteParams('HomeFollowingHashtagsSortBottomSheet')
  const { appliedSortKind, availableSortKinds } = useAppSelector((state) => state.followingHashtags)

  // Keeps the backend's order, not that of LABELS. For kinds X and Y of which only Y has a label,
  // X yields an empty array and just Y is left.
  const options = availableSortKinds.flatMap((value) =>
    LABELS.filter(({ kind }) => kind === value).map(({ key }) => ({
      value,
      label: t(`following-hashtags:sort.${key}`),
    })),
  )

  return (
    <BottomSheetScreen title={t('following-hashtags:sort.title')} dynamicContentHeight>
      <BottomSheetOptionsList
        options={options}
        value={appliedSortKind}
        onChange={(kind) => {
          // Hands over the choice before the sheet closes.
          onSortSelected(kind)
          navigation.goBack()
        }}
      />
    </BottomSheetScreen>
  )
}
