import { useCallback, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { IconButton } from '../button/IconButton'
import { PopoverMode, PopoverPlacement, Tooltip } from '../popover/Tooltip'
import { colors } from '../tokens/colors'

interface Props {
  message?: string
  /** Takes the place of the tooltip. */
  onPress?: () => void
}

/** For the row that holds a help button: what follows the row would cover the lower part of the button's reach. */
export const holdsHelpButton = { zIndex: 1 } as const

/** A small question mark that explains itself in a tooltip. */
export function HelpButton({ message, onPress }: Props) {
  const { t } = useTranslation()
  const [isOpen, setIsOpen] = useState(false)
  const close = useCallback(() => setIsOpen(false), [])

  return (
    <Tooltip
      isVisible={isOpen}
      body={message}
      placement={PopoverPlacement.TOP}
      mode={PopoverMode.RN_MODAL}
      onRequestClose={close}
    >
      <IconButton
        type={{ name: 'iconOnly', size: 'small' }}
        iconKind="help_outline_16"
        iconColor={colors.mediumGray}
        accessibilityLabel={t('accessibility:find-out-more')}
        onPress={onPress ?? (() => setIsOpen(Boolean(message)))}
      />
    </Tooltip>
  )
}
