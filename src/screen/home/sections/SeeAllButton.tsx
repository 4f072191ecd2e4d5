import { useTranslation } from 'react-i18next'
import { TextButton } from '@/design'

/** The `option` of a section's title. */
export function SeeAllButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  return <TextButton kind="text" size="small" omitPadding title={t('common:see-all')} onPress={onPress} />
}
