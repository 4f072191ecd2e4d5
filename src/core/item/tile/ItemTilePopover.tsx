/*
 * Shows an item in a dialog while a finger is held on its tile, with the quick actions as round
 * buttons under the photo. The gesture stays with the tile: the buttons are measured into
 * `actionLayouts`, the long-press listener looks the finger up in that same map, and the result
 * comes back as `selectedAction`. Lifting the finger makes `isVisible` false, and the chosen
 * action runs once the dialog has gone.
 */
import { type ComponentRef, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppSelector } from '@/core/store/hooks'
import { colors, Dialog, Icon, ProgressiveLoadingImage, spacings, Text, withOpacity } from '@/design'
import { noop } from '@/util/values'
import { type ActionLayouts, QUICK_ACTIONS, type QuickAction } from './quickActions'
import { useQuickActions } from './useQuickActions'

/** The dialog has come to its place by then. */
const MEASURE_DELAY_MS = 100

type Props = {
  itemId: string
  isVisible: boolean
  selectedAction?: QuickAction
  /**
   * The listener's own map, filled in place. A copy would leave the listener with no buttons to
   * find.
   */
  actionLayouts: ActionLayouts
  onView?: () => void
  onModalHide: () => void
}

export function ItemTilePopover({ itemId, isVisible, selectedAction, actionLayouts, onView, onModalHide }: Props) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const item = useAppSelector((state) => state.entity.items[itemId])
  const { isLiked, isMine, run } = useQuickActions(itemId, onView)
  // Stands after the hooks, which must run in the same order on each render even when the item is
  // not in the store.
  if (!item) return null

  // Called when the dialog has finished hiding. The hold is ended first, which unmounts the
  // popover, then the action under the finger at the lift is run. With none selected, the popover
  // just closes.
  const runSelectedAction = () => {
    onModalHide()
    if (selectedAction) run[selectedAction]()
  }

  return (
    <Dialog
      isVisible={isVisible}
      showCloseButton={false}
      backdropOpacity={0.8}
      animationInTiming={200}
      animationOutTiming={150}
      backdropTransitionOutTiming={200}
      contentStyle={styles.content}
      onBackdropPress={noop}
      onBackButtonPress={noop}
      onModalHide={runSelectedAction}
    >
      <View style={styles.header}>
        <Text typography="h3" numberOfLines={3} style={styles.name}>
          {item.name}
        </Text>
        <Text typography="p1">{formatCurrency(item.price)}</Text>
      </View>
      <View>
        <ProgressiveLoadingImage uri={item.photoUrl} accessible accessibilityLabel={item.name} style={styles.photo} />
        {selectedAction && (
          <View style={styles.actionName}>
            <Text typography="h0" color="white">
              {t(`popover:item-tile.${selectedAction === 'like' && isLiked ? 'unlike' : selectedAction}`)}
            </Text>
          </View>
        )}
      </View>
      <View style={styles.actions}>
        {QUICK_ACTIONS.map((action) => (
          <PopoverActionIcon
            key={action}
            action={action}
            highlighted={(action === selectedAction) !== (action === 'like' && isLiked)}
            actionLayouts={action === 'like' && isMine ? undefined : actionLayouts}
          />
        ))}
      </View>
    </Dialog>
  )
}

type IconProps = {
  action: QuickAction
  /**
   * Being selected inverts the look that the button has at rest. For a liked item the like button
   * is lit until the finger reaches it (false !== true), then goes plain (true !== true), which
   * previews the unlike.
   */
  highlighted: boolean
  /** Without it the button can't be selected. */
  actionLayouts?: ActionLayouts
}

function PopoverActionIcon({ action, highlighted, actionLayouts }: IconProps) {
  const { t } = useTranslation()
  const view = useRef<ComponentRef<typeof View>>(null)
  // Measured in the window because the finger's points come in those coordinates. A timer that
  // fires after the unmount finds no view and does nothing, and without `actionLayouts` the
  // rectangle is dropped, so the finger can't find the button.
  const measure = () =>
    view.current?.measureInWindow((pageX, pageY, width, height) =>
      actionLayouts?.set(action, { pageX, pageY, width, height }),
    )

  return (
    <View
      ref={view}
      accessibilityLabel={t(`popover:item-tile.${action}`)}
      style={[styles.action, highlighted && styles.highlighted]}
      onLayout={() => setTimeout(measure, MEASURE_DELAY_MS)}
    >
      <Icon kind={`${action}_24`} color={highlighted ? colors.white : colors.darkGray} />
    </View>
  )
}

const styles = StyleSheet.create({
  content: { paddingTop: 0, paddingBottom: 0, paddingHorizontal: 0 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.tiny,
    paddingVertical: spacings.tiny,
    paddingHorizontal: spacings.xSmall,
  },
  name: { flex: 1 },
  photo: { width: '100%', aspectRatio: 1 },
  actionName: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: withOpacity(colors.black, 0.8),
  },
  actions: { flexDirection: 'row', justifyContent: 'center', gap: spacings.standard, paddingVertical: spacings.xSmall },
  action: {
    width: 60,
    height: 60,
    borderRadius: 30,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ultraLightGray,
  },
  highlighted: { backgroundColor: colors.primary },
})
