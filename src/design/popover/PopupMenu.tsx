/*
 * Draws a menu beside an anchor, in a modal over the whole window. The first render is transparent
 * because the position depends on the size: onLayout stores it, and the next render gets a place
 * from placeBeside. A pressed option is handed to onClose; a press outside or the system's request
 * to close calls it with nothing. The menu doesn't hide itself, so its owner has to unmount it in
 * onClose.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Modal, Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { PlatformPressable } from '../button/PlatformPressable'
import { Text } from '../text/Text'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import { placeBeside, type Rect, type Size } from './placeBeside'

/**
 * Labels serve as React keys in the menu, so they have to differ within one list.
 */
export type MenuOption = { label: string; disabled?: boolean; destructive?: boolean; onPress: () => void }

type Props = { anchor: Rect; options: MenuOption[]; onClose: (chosen?: MenuOption) => void }

export function PopupMenu({ anchor, options, onClose }: Props) {
  const { t } = useTranslation()
  const window = useWindowDimensions()
  const [size, setSize] = useState<Size>()
  // Ends flush with the anchor where the window allows: a menu 184 wide at an anchor with x 350
  // and width 24 gets left 350 + 24 - 184 = 190.
  const place = size && placeBeside({ anchor, size, window, align: 'end', gap: spacings.tiny })
  const limits = { maxWidth: window.width - spacings.xSmall, maxHeight: window.height - spacings.xLarge }

  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent onRequestClose={() => onClose()}>
      <View
        role="menu"
        style={[styles.menu, limits, place ? { left: place.left, top: place.top } : styles.unplaced]}
        onLayout={(event) => setSize(event.nativeEvent.layout)}
      >
        <ScrollView contentContainerStyle={styles.options}>
          {options.map((option) => (
            <PlatformPressable
              key={option.label}
              accessibilityRole="menuitem"
              disabled={option.disabled}
              style={styles.option}
              onPress={() => onClose(option)}
            >
              <Text typography="p2" color={colorOf(option)}>
                {option.label}
              </Text>
            </PlatformPressable>
          ))}
        </ScrollView>
      </View>
      <Pressable accessibilityLabel={t('common:cancel')} style={styles.outside} onPress={() => onClose()} />
    </Modal>
  )
}

/**
 * Disabled wins, so an option that is also destructive turns light gray.
 */
function colorOf({ disabled, destructive }: MenuOption) {
  if (disabled) return 'lightGray'
  return destructive ? 'negative' : 'darkGray'
}

/**
 * The outside pressable comes later in the tree and would lie over the menu and take its presses
 * if the menu had no zIndex.
 */
const styles = StyleSheet.create({
  menu: {
    position: 'absolute',
    zIndex: 1,
    minWidth: 184,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: colors.white,
    boxShadow: '0 4px 20px rgba(0, 0, 0, 0.16), 0 0 1px rgba(0, 0, 0, 0.24)',
  },
  unplaced: { opacity: 0 },
  options: { paddingVertical: spacings.micro },
  option: { paddingVertical: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
  outside: { flex: 1, cursor: 'auto' },
})
