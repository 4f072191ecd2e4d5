/*
 * Presets an icon button with the close glyph, a color and a translated label; the remaining props
 * are spread last, so a caller can replace these presets.
 */
import type { ComponentProps } from 'react'
import { useTranslation } from 'react-i18next'
import { IconButton } from '../button/IconButton'
import { colors } from '../tokens/colors'

type Props = Partial<ComponentProps<typeof IconButton>> & { color?: string }

export function CloseButton({ color = colors.darkGray, type = { name: 'iconOnly' }, ...buttonProps }: Props) {
  const { t } = useTranslation()
  return (
    <IconButton
      iconKind="close_24"
      iconColor={color}
      type={type}
      accessibilityLabel={t('accessibility:close')}
      {...buttonProps}
    />
  )
}
