/*
 * Runs the bulk action list on a few local drafts that can really be deleted. The hook owns the
 * edit mode and the selection, while the page owns the drafts.
 */
import { useState } from 'react'
import { BulkActions } from '@/core/ui/bulk/BulkActions'
import { useBulkActionsEdit } from '@/core/ui/bulk/useBulkActionsEdit'
import { Text } from '@/design'
import { itemAsKey } from '@/util/lists'

/**
 * Each text is also its draft's id in the selection, so equal texts would be selected and deleted
 * together.
 */
const DRAFTS = ['Film camera', 'Wool coat, size M', 'Cast iron pot', 'Trail shoes, size 8']

export function BulkActionsPage() {
  const [drafts, setDrafts] = useState(DRAFTS)
  const { isEditing, selectedItemIDs, setSelectedItemIDs } = useBulkActionsEdit()
  return (
    <BulkActions
      items={drafts}
      keyForItem={itemAsKey}
      renderBodyContent={(draft) => <Text typography="p2">{draft}</Text>}
      isEditing={isEditing}
      selectedItemIDs={selectedItemIDs}
      setSelectedItemIDs={setSelectedItemIDs}
      ternaryButtonProps={{ title: () => 'Select all', onPress: (_, select) => select(new Set(drafts)) }}
      primaryButtonProps={{
        title: (count) => `Delete (${count})`,
        // Keeps the delete button from being pressed with an empty selection.
        disabled: (count) => count === 0,
        onPress: (selection) => setDrafts(drafts.filter((draft) => !selection.has(draft))),
      }}
    />
  )
}
