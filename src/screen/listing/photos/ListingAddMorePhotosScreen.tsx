import { useTranslation } from 'react-i18next'
import { FormScreen } from '@/core/ui/FormScreen'
import { TextButton } from '@/design'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { ListingPhotos } from './ListingPhotos'

export function ListingAddMorePhotosScreen() {
  const { t } = useTranslation()
  const { navigate } = useHandleListingNavigation()
  return (
    <FormScreen
      contentStyle={{ maxWidth: '100%', paddingHorizontal: 0 }}
      footer={<TextButton kind="filledPrimary" title={t('common:done')} onPress={() => navigate()} />}
    >
      <ListingPhotos isAddMorePhotos />
    </FormScreen>
  )
}
