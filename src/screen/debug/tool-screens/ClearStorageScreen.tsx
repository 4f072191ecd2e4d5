/*
 * Lists the app's storage keys, each with a button that deletes the stored item. The keys are
 * gathered and sorted once, when the module loads.
 */
import { deleteStorageItem } from '@/core/preferences/storage'
import { StorageKeys } from '@/core/preferences/storageKeys'
import { ListItem, Text, TextButton } from '@/design'
import { Logger } from '@/util/logger'
import { DataRow } from '../DataRow'
import { DebugPage } from '../DebugPage'

/**
 * Drops values that are not strings, so that localeCompare can be called on what is left. The sort
 * works on the new array made by the filter and leaves StorageKeys alone.
 */
const KEYS = Object.values(StorageKeys)
  .filter((key) => typeof key === 'string')
  .sort((a, b) => a.localeCompare(b))

/**
 * Deleting gives no sign on screen, and a failure is only logged. The notice on top matters
 * because the handler does nothing beyond the deletion.
 */
export function ClearStorageScreen() {
  return (
    <DebugPage>
      <ListItem
        bodyContent={
          <Text typography="h5" color="negative">
            Note: you have to re-launch app after clearing storage.
          </Text>
        }
      />
      {KEYS.map((key) => (
        <DataRow key={key} title={key}>
          <TextButton
            kind="text"
            size="small"
            omitPadding
            title="Clear"
            onPress={() => deleteStorageItem(key).catch(Logger.warn)}
          />
        </DataRow>
      ))}
    </DebugPage>
  )
}
