/*
 * Joins an icon button to an options menu: the menu hands its trigger a ref and `openMenu`, and
 * the button passes both on.
 */
import { useTranslation } from 'react-i18next'
import { colors, IconButton, type IconButtonProps, type MenuOption, OptionsMenu } from '@/design'

/**
 * These are spread over the button's defaults, so even an explicit `undefined` replaces the
 * default colour or label.
 */
type Props = Partial<Pick<IconButtonProps, 'iconColor' | 'accessibilityLabel' | 'style'>> & {
  menuOptions: MenuOption[]
  onOpen?: () => void
}

/** A menu behind three dots. */
export function MoreOptionsMenu({ menuOptions, onOpen, ...button }: Props) {
  const { t } = useTranslation()
  return (
    <OptionsMenu
      options={menuOptions}
      trigger={({ openMenu }, ref) => (
        <IconButton
          ref={ref}
          type={{ name: 'iconOnly' }}
          iconKind="more_24"
          iconColor={colors.mediumGray}
          accessibilityLabel={t('accessibility:more-options')}
          {...button}
          onPress={() => {
            // Runs before the menu is asked to open, in the same press.
            onOpen?.()
            openMenu()
          }}
        />
      )}
    />
  )
}
