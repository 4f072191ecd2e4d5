/*
 * Draws the back arrow of a sheet header. The caller's props come last and replace these defaults
 * one by one; a `style` therefore replaces the negative margin too instead of adding to it.
 */
import type { ComponentProps } from 'react'
import { useTranslation } from 'react-i18next'
import { colors, IconButton, testIDs } from '@/design'

export function BottomSheetScreenBackButton(props: Partial<ComponentProps<typeof IconButton>>) {
  const { t } = useTranslation()

  return (
    <IconButton
      iconKind="left_24"
      iconColor={colors.mediumGray}
      type={{ name: 'iconOnly' }}
      accessibilityLabel={t('accessibility:back')}
      testID={testIDs.components.bottomSheet.backButton.ID}
      // The arrow itself stands on the margin, not its box.
      style={{ marginStart: -8 }}
      {...props}
    />
  )
}
