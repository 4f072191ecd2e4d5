/*
 * Puts the result of `useBulkActionsEdit` into a context and adds a toggle for a single row.
 * Because that hook also sets the screen's header, mounting the provider is enough to get the edit
 * button there. Rows read the state through `useBulkActionContext` and have to be drawn below the
 * provider.
 */
import { createContext, type ReactNode, useCallback, useMemo } from 'react'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'
import { itemAsKey } from '@/util/lists'
import { toggleKey } from './selection'
import { useBulkActionsEdit } from './useBulkActionsEdit'

/**
 * Despite its name, `setSelectedItemID` toggles: a first call with 7 selects that row, a second
 * one drops it again.
 */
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
  // The same from tick to tick, so that rows can stay as they are.
  const setSelectedItemID = useCallback(
    (item: string | number) => setSelectedItemIDs((selection) => toggleKey(selection, itemAsKey(item))),
    [setSelectedItemIDs],
  )
  // Memoised so that a render of the parent alone doesn't redraw every row that reads the context.
  const value = useMemo<Value>(
    () => ({
      isEditing,
      setIsEditing,
      selectedItemIDs,
      setSelectedItemIDs,
      setShowEditing,
      setSelectedItemID,
    }),
    [isEditing, setIsEditing, selectedItemIDs, setSelectedItemIDs, setShowEditing, setSelectedItemID],
  )

  return <BulkActionContext value={value}>{children}</BulkActionContext>
}

export const useBulkActionContext = createRequiredContextHook(BulkActionContext, 'BulkActionContext')
