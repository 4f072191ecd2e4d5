/*
 * Draws a pressable list row with the caller's content, a pin and a count of new items when they
 * apply, and a menu of options. The same options are offered twice: in the visible menu, and as
 * accessibility actions on the whole row, so a screen reader can run them without finding the
 * small menu button.
 */
import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { MoreOptionsMenu } from '@/core/ui/MoreOptionsMenu'
import { colors, Icon, LabelChip, ListItem, type MenuOption, PlatformPressable, spacings } from '@/design'

const HIGHEST_SHOWN_COUNT = 99

/**
 * An accessibility action is matched to its option by `name` and the first match runs, so the
 * names in one row have to differ.
 */
type Props = {
  isPinned: boolean
  newItemCount: number
  /** `name` is what a screen reader offers the option as. */
  options: (MenuOption & { name: string; onPress: () => void })[]
  disabled?: boolean
  children: ReactNode
  /** Takes the press too. */
  below?: ReactNode
  onPress: () => void
  onMenuOpen?: () => void
}

/** A saved search or a followed hashtag in its list. */
export function FollowedRow({
  isPinned,
  newItemCount,
  options,
  disabled,
  children,
  below,
  onPress,
  onMenuOpen,
}: Props) {
  // `disabled` goes to the row's pressable only and isn't handed to the menu.
  const menu = <MoreOptionsMenu menuOptions={options} style={styles.dots} onOpen={onMenuOpen} />

  return (
    <PlatformPressable
      disabled={disabled}
      accessibilityActions={options.map(({ name }) => ({ name, label: name }))}
      onAccessibilityAction={({ nativeEvent }) =>
        options.find(({ name }) => name === nativeEvent.actionName)?.onPress()
      }
      onPress={onPress}
    >
      <ListItem
        style={styles.row}
        bodyContent={
          <View style={styles.body}>
            {isPinned && <Icon kind="pin_16" color={colors.mediumGray} style={styles.pin} />}
            {children}
          </View>
        }
        endContent={
          <View style={styles.end}>
            {newItemCount > 0 && <NewItemsChip count={newItemCount} />}
            {menu}
          </View>
        }
      />
      {below}
    </PlatformPressable>
  )
}

function NewItemsChip({ count }: { count: number }) {
  const { t } = useTranslation()
  // 99 is shown as "99" and 100 as "99+". The spoken label below picks its singular form by the
  // real count, not by this text.
  const sanitizedCount = count > HIGHEST_SHOWN_COUNT ? `${HIGHEST_SHOWN_COUNT}+` : String(count)
  return (
    <LabelChip
      kind="emphasis"
      title={t('saved-searches:new', { sanitizedCount })}
      accessibilityLabel={t(count === 1 ? 'common:new-count-one' : 'common:new-count', { sanitizedCount })}
      style={styles.chip}
    />
  )
}

const styles = StyleSheet.create({
  row: { paddingVertical: spacings.xSmall },
  body: { flexDirection: 'row', gap: spacings.tiny },
  pin: { marginTop: 3 },
  end: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  chip: { alignSelf: 'center' },
  dots: { marginEnd: -3 },
})
