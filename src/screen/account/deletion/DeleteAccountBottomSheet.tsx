/*
 * Explains credits and balance in one bottom sheet, each as a heading over a paragraph, under the
 * same headings that label the amounts on the deletion form.
 */
import { useTranslation } from 'react-i18next'
import { BottomSheetContent } from '@/core/ui/sheet/BottomSheetContent'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { Spacer, Text } from '@/design'

export function DeleteAccountBottomSheet() {
  return (
    <BottomSheetScreen dynamicContentHeight>
      <BottomSheetContent noTopPadding>
        <Explanation subject="credits" />
        <Spacer spacing="medium" />
        <Explanation subject="balance" />
      </BottomSheetContent>
    </BottomSheetScreen>
  )
}

/**
 * The subject selects both texts: 'credits' reads delete-account:credits and
 * delete-account:credits-description, so a further subject needs both entries.
 */
function Explanation({ subject }: { subject: 'credits' | 'balance' }) {
  const { t } = useTranslation()
  return (
    <>
      <Text typography="h2" accessibilityRole="header">
        {t(`delete-account:${subject}`)}
      </Text>
      <Spacer spacing="tiny" />
      <Text typography="p3">{t(`delete-account:${subject}-description`)}</Text>
    </>
  )
}
