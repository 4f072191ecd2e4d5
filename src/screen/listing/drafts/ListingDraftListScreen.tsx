import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { deleteDraftItems, getDraftItems } from '@/core/api/endpoints/draftItems'
import { getListingOpen } from '@/core/api/endpoints/listing'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { usePastTimeFormat } from '@/core/format/dateTimeHooks'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { BulkActionsToolbar } from '@/core/ui/bulk/BulkActionsToolbar'
import { toggleKey } from '@/core/ui/bulk/selection'
import { useBulkActionsEdit } from '@/core/ui/bulk/useBulkActionsEdit'
import { PagedListView } from '@/core/ui/list/PagedListView'
import { usePagedList } from '@/core/ui/list/usePagedList'
import { usePlatformSpecificDialog } from '@/core/ui/usePlatformSpecificDialog'
import {
  Checkbox,
  ListDivider,
  ListZeroState,
  LoadingStateOverlay,
  PlatformPressable,
  spacings,
  TableCellWithImage,
} from '@/design'
import emptyArt from '@/design/art/selling-empty.svg'
import { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { fetchDraftItem } from '../operations/fillOperations'
import { ListingDraftThumbnail } from './ListingDraftThumbnail'
import { useReplaceForm } from './useSaveDraft'

export function ListingDraftListScreen() {
  const { t } = useTranslation()
  const { bottom } = useSafeAreaInsets()
  const toForm = useHandleListingNavigation()
  const { list, edit, isDeleting, press, confirmDeletion } = useDrafts()

  return (
    <>
      <PagedListView
        list={list}
        keyOf={(draft) => draft.draftItemId}
        renderRow={(draft) => (
          <DraftRow
            draft={draft}
            isChecked={edit.isEditing ? edit.selectedItemIDs.has(draft.draftItemId) : undefined}
            onPress={press}
          />
        )}
        ItemSeparatorComponent={ListDivider}
        contentContainerStyle={{ paddingBottom: bottom }}
        empty={
          <ListZeroState
            art={emptyArt}
            headline={t('listing:drafts.empty-headline')}
            body={t('listing:drafts.empty-body')}
            ctaButtonProps={{ title: t('listing:drafts.empty-button'), onPress: () => toForm.navigate() }}
          />
        }
      />
      <BulkActionsToolbar
        {...edit}
        primaryButtonProps={{
          title: (count) => (count === 0 ? t('common:delete') : t('listing:drafts.delete', { count })),
          disabled: (count) => count === 0,
          onPress: (selection) => confirmDeletion([...selection]),
        }}
      />
      {isDeleting && <LoadingStateOverlay />}
    </>
  )
}

function useDrafts() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const toForm = useHandleListingNavigation()
  const { id } = useListingContext()
  const showToastOnError = useShowToastOnError()
  const { showPlatformSpecificDialog } = usePlatformSpecificDialog()
  const replaceForm = useReplaceForm()
  const opening = useBusyAction()
  const deletion = useBusyAction()
  const list = usePagedList({
    select: (state) => state.listing.draft.list,
    load: (pageToken) => getDraftItems({ pageToken }),
  })
  const edit = useBulkActionsEdit({ mountEditButton: list.rows.length > 0 })

  async function open(draftItemId: string) {
    const result = await dispatch(fetchDraftItem({ id, draftItemId }), showToastOnError())
    dispatch(getListingOpen())
    if (fetchDraftItem.fulfilled.match(result) && navigation.isFocused()) toForm.navigate()
  }

  function press(draftItemId: string) {
    if (edit.isEditing) edit.setSelectedItemIDs((selection) => toggleKey(selection, draftItemId))
    else opening.run(() => replaceForm(() => open(draftItemId)))
  }

  async function deleteDrafts(ids: string[]) {
    const result = await dispatch(
      deleteDraftItems({ data: new api.DeleteDraftItemsRequest({ ids }) }),
      showToastOnError(),
    )
    if (!deleteDraftItems.fulfilled.match(result)) return
    edit.setIsEditing(false)
    dispatch(getListingOpen())
    list.reload()
  }

  const confirmDeletion = (ids: string[]) =>
    showPlatformSpecificDialog({
      title: t('listing:drafts.delete-question', { count: ids.length }),
      bodyText: t('listing:drafts.delete-body'),
      primaryButtonProps: { title: t('common:delete'), onPress: () => deletion.run(() => deleteDrafts(ids)) },
      secondaryButtonProps: { title: t('common:cancel') },
    })

  return { list, edit, isDeleting: deletion.isBusy, press, confirmDeletion }
}

type RowProps = {
  draft: api.PaginatedDraftItem
  /** Absent outside edit mode. */
  isChecked?: boolean
  onPress: (draftItemId: string) => void
}

function DraftRow({ draft, isChecked, onPress }: RowProps) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const pastTime = usePastTimeFormat()

  return (
    <PlatformPressable
      accessibilityRole={isChecked === undefined ? 'button' : 'checkbox'}
      aria-checked={isChecked}
      style={styles.row}
      onPress={() => onPress(draft.draftItemId)}
    >
      {isChecked !== undefined && (
        <View style={styles.checkbox}>
          <Checkbox checked={isChecked} />
        </View>
      )}
      <TableCellWithImage
        start={<ListingDraftThumbnail photoUrl={draft.photoUrl} />}
        title={draft.name}
        body={draft.price > 0 ? formatCurrency(draft.price) : t('listing:drafts.no-price')}
        subtext={pastTime.format(draft.updated)}
        style={styles.cell}
      />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  checkbox: { marginStart: spacings.xSmall },
  cell: { flex: 1 },
})
