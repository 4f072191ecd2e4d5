import { useTranslation } from 'react-i18next'
import { LocalConfigLayout } from '@/core/delivery/setup/LocalConfigLayout'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'

export function SellingLocalConfigScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { onNextClicked } = useAppRouteParams('SellingLocalConfig')

  function submit() {
    onNextClicked()
    navigation.goBack()
  }

  return <LocalConfigLayout submitButtonLabel={t('common:update')} onSubmitButtonPress={submit} />
}
