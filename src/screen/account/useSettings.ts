import { useTranslation } from 'react-i18next'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { logout } from '@/core/store/authOperations'
import { useAppDispatch } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { Paths } from '@/core/web/paths'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import { useRewardsCenter, useTaxCenter, useVacationMode } from '@/core/web/webPageHooks'
import type { TextKey } from '@/locales/i18n'
import { edit_account_tap, settings_rewards_portal } from './accountEvents'

type Section = { title: TextKey; rows: { title: TextKey; onPress: () => void }[] }

export function useSettings() {
  const { t } = useTranslation()
  const { navigate } = useAppNavigation()
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()
  const { openURL } = useWeb()
  const { makeWebURL } = useVendaroURL()
  const taxCenter = useTaxCenter()
  const vacationMode = useVacationMode()
  const rewardsCenter = useRewardsCenter()

  function editAccount() {
    dispatch(edit_account_tap.trackThunk())
    navigate('EditAccount')
  }

  function openRewards() {
    dispatch(settings_rewards_portal.trackThunk())
    rewardsCenter.open()
  }

  async function signOut() {
    await dispatch(logout())
    resetToRootScreen()
  }

  const askToSignOut = () =>
    showAlert({
      title: t('settings:sign-out-question'),
      actionButtons: [{ text: t('settings:sign-out'), style: 'destructive', onPress: signOut }],
    })

  const sections: Section[] = [
    {
      title: 'settings:account',
      rows: [
        { title: 'screens:EditAccount', onPress: editAccount },
        { title: 'screens:AccountSecurity', onPress: () => navigate('AccountSecurity') },
        { title: 'screens:TrustAndVerification', onPress: () => navigate('TrustAndVerification') },
        { title: 'screens:NotificationsSettings', onPress: () => navigate('NotificationsSettings') },
        { title: 'screens:PaymentMethodList', onPress: () => navigate('PaymentMethodList') },
        { title: 'screens:AddressList', onPress: () => navigate('AddressList') },
        { title: 'screens:MyBankAccount', onPress: () => navigate('MyBankAccount') },
        { title: 'screens:Credits', onPress: () => navigate('Credits') },
      ],
    },
    {
      title: 'settings:selling',
      rows: [
        { title: 'settings:tax-center', onPress: taxCenter.open },
        { title: 'settings:vacation-mode', onPress: vacationMode.open },
      ],
    },
    { title: 'settings:rewards', rows: [{ title: 'settings:rewards-center', onPress: openRewards }] },
    {
      title: 'settings:about',
      rows: [
        { title: 'common:tos', onPress: () => openURL(makeWebURL(Paths.TOS)) },
        { title: 'common:privacy-policy', onPress: () => openURL(makeWebURL(Paths.PRIVACY_POLICY)) },
        { title: 'screens:Licenses', onPress: () => navigate('Licenses') },
      ],
    },
  ]

  return { sections, askToSignOut }
}
