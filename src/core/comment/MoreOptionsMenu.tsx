import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { colors, IconButton, type MenuOption, OptionsMenu } from '@/design'

export function MoreOptionsMenu({ menuOptions }: { menuOptions: MenuOption[] }) {
  const { t } = useTranslation()
  return (
    <OptionsMenu
      options={menuOptions}
      trigger={({ openMenu }, ref) => (
        <IconButton
          ref={ref}
          type={{ name: 'iconOnly' }}
          iconKind="more_24"
          iconColor={colors.darkGray}
          accessibilityLabel={t('accessibility:more-options')}
          style={styles.button}
          onPress={openMenu}
        />
      )}
    />
  )
}

const styles = StyleSheet.create({
  // The last dot stands on the margin, not the glyph's box.
  button: { marginEnd: -3 },
})
