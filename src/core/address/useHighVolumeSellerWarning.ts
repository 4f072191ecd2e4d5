import { useTranslation } from 'react-i18next'
import { useAppStore } from '@/core/store/hooks'
import { usePlatformSpecificDialog } from '@/core/ui/usePlatformSpecificDialog'

/** Goes on with a change of the default address, after a warning if buyers can see that address. */
export function useHighVolumeSellerWarning() {
  const { t } = useTranslation()
  const store = useAppStore()
  const { showPlatformSpecificDialog } = usePlatformSpecificDialog()

  return function confirmAddressChange(proceed: () => void) {
    const { isConfirmed, shouldDiscloseInfo } = store.getState().highVolumeSeller
    if (!isConfirmed || !shouldDiscloseInfo) return proceed()
    showPlatformSpecificDialog({
      title: t('address:high-volume-phone-change-warning-title'),
      bodyText: t('address:high-volume-phone-change-warning-body'),
      primaryButtonProps: { title: t('address:continue'), onPress: proceed },
      secondaryButtonProps: { title: t('address:close') },
    })
  }
}
