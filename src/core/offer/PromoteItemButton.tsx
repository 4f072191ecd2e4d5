import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { TextButton, type TextButtonProps } from '@/design'

export function usePromoteItem({ itemId }: { itemId: string }) {
  const navigation = useAppNavigation()
  return () => navigation.navigate('PromoteItemSheet', { itemId })
}

export function PromoteItemButton({ itemId, ...props }: Partial<TextButtonProps> & { itemId: string }) {
  const { t } = useTranslation()
  const promote = usePromoteItem({ itemId })
  return <TextButton kind="filledPrimary" title={t('promote-item:promote')} {...props} onPress={promote} />
}
