import { useTranslation } from 'react-i18next'
import { ScrollView } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { Illustration, SuccessView, ZERO_STATE_TOP_SIZE } from '@/design'
import cancelledArt from '@/design/art/payout-cancelled.svg'

export function DirectDepositCancelCompleteScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  return (
    <ScrollView>
      <SuccessView
        top={<Illustration source={cancelledArt} size={ZERO_STATE_TOP_SIZE} />}
        headline={t('balance:cancel.complete-title')}
        body={t('balance:cancel.complete-description')}
        primaryButtonProps={{
          title: t('balance:cancel.complete-button'),
          onPress: () => navigation.isFocused() && navigation.pop(),
        }}
      />
    </ScrollView>
  )
}
