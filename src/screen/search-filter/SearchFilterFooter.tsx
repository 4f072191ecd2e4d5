/*
 * Renders the button that leaves a filter screen; props are spread last, so a caller can replace
 * the title, the press action or both.
 */
import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { TextButton, type TextButtonProps } from '@/design'

export function SearchFilterFooter(props: Partial<TextButtonProps>) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  return (
    <TextButton kind="filledPrimary" title={t('common:show-results')} onPress={() => navigation.goBack()} {...props} />
  )
}
