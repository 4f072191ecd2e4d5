import { useTranslation } from 'react-i18next'
import { colors, IconButton } from '@/design'

export function DeleteMethodButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <IconButton
      type={{ name: 'iconOnly' }}
      iconKind="close_outline_24"
      iconColor={colors.mediumGray}
      accessibilityLabel={t('accessibility:remove-payment')}
      onPress={onPress}
    />
  )
}
