import { HoldableTile } from './HoldableTile'
import { ItemTilePopover } from './ItemTilePopover'
import type { ItemTileProps } from './ItemTilePressable'
import { useLongPress } from './useLongPress'

/** Only the gesture lives in every tile; all that the actions need is mounted with the popover. */
export function ItemTileLongPressable({ onPress, ...tileProps }: ItemTileProps) {
  const { listener, hold, finish } = useLongPress()
  return (
    <>
      {/* A browser follows the lift after a hold with a click. */}
      <HoldableTile {...tileProps} listener={listener} onPress={hold ? undefined : onPress} />
      {hold && (
        <ItemTilePopover
          itemId={tileProps.itemId}
          isVisible={hold.isFingerDown}
          selectedAction={hold.selectedAction}
          actionLayouts={hold.actionLayouts}
          onView={onPress}
          onModalHide={finish}
        />
      )}
    </>
  )
}
