import { createContext, type ReactNode, useMemo } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'
import { itemAsKey } from '@/util/lists'
import { toggleKey } from './selection'
import { useBulkActionsEdit } from './useBulkActionsEdit'

type Value = ReturnType<typeof useBulkActionsEdit> & { setSelectedItemID: (item: string | number) => void }

const BulkActionContext = createContext<Value | undefined>(undefined)

/** Shares the edit state with rows that a screen draws itself. */
export function BulkActionContextProvider({
  mountEditButton,
  children,
}: {
  mountEditButton?: boolean
  children: ReactNode
}) {
  const { isEditing, setIsEditing, selectedItemIDs, setSelectedItemIDs, setShowEditing } = useBulkActionsEdit({
    mountEditButton,
  })
  const value = useMemo<Value>(
    () => ({
      isEditing,
      setIsEditing,
      selectedItemIDs,
      setSelectedItemIDs,
      setShowEditing,
      setSelectedItemID: (item) => setSelectedItemIDs((selection) => toggleKey(selection, itemAsKey(item))),
    }),
    [isEditing, setIsEditing, selectedItemIDs, setSelectedItemIDs, setShowEditing],
  )

  return <BulkActionContext value={value}>{children}</BulkActionContext>
}

export const useBulkActionContext = createRequiredContextHook(BulkActionContext, 'BulkActionContext')
