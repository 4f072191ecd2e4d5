/*
 * Shows three chips that share one selection through the bulk action context. The page supplies
 * the provider, and each chip reads the edit mode and selection from it.
 */
import { BulkActionContextProvider, useBulkActionContext } from '@/core/ui/bulk/BulkActionContextProvider'
import { ActionChip } from '@/design'
import { Specimen } from '../Specimen'

const SIZES = ['Small', 'Medium', 'Large']

export function BulkContextPage() {
  return (
    <BulkActionContextProvider>
      <Specimen title="BulkActionContextProvider: press Edit, then choose" layout="row">
        {SIZES.map((size) => (
          <SizeChip key={size} size={size} />
        ))}
      </Specimen>
    </BulkActionContextProvider>
  )
}

/**
 * A component of its own because the hook must run below the provider; called in
 * `BulkContextPage`, it would run above it. A press passes only the size, which is also the id
 * looked up in `selectedItemIDs`.
 */
function SizeChip({ size }: { size: string }) {
  const { isEditing, selectedItemIDs, setSelectedItemID } = useBulkActionContext()
  return (
    <ActionChip
      chipKind="choice"
      design={{ kind: 'labelOnly', label: size }}
      disabled={!isEditing}
      selected={selectedItemIDs.has(size)}
      onPress={() => setSelectedItemID(size)}
    />
  )
}
