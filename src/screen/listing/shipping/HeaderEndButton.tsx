import { useTranslation } from 'react-i18next'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { TextButton } from '@/design'

export function HeaderEndButton() {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  return (
    <TextButton
      kind="text"
      omitPadding
      title={t('common:help')}
      onPress={() => openPath(HelpCenterUrlPaths.ARTICLE.SHIPPING_TIPS)}
    />
  )
}
