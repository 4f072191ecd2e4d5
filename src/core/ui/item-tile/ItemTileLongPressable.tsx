import { GestureDetector } from 'react-native-gesture-handler'
import { ItemTilePopover } from './ItemTilePopover'
import { ItemTilePressable, type ItemTileProps } from './ItemTilePressable'
import { useLongPress } from './useLongPress'

/** Only the gesture lives in every tile; all that the actions need is mounted with the popover. */
export function ItemTileLongPressable({ onPress, ...tileProps }: ItemTileProps) {
  const { longPressGesture, hold, actionLayouts, finish } = useLongPress()
  return (
    <>
      <GestureDetector gesture={longPressGesture} touchAction="manipulation">
        {/* A browser follows the lift after a hold with a click. */}
        <ItemTilePressable {...tileProps} onPress={hold ? undefined : onPress} />
      </GestureDetector>
      {hold && (
        <ItemTilePopover
          itemId={tileProps.itemId}
          isVisible={hold.isFingerDown}
          selectedAction={hold.selectedAction}
          actionLayouts={actionLayouts}
          onView={onPress}
          onModalHide={finish}
        />
      )}
    </>
  )
}
