import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { TextButton } from '@/design'
import { BankAccountForm } from './BankAccountForm'
import { useBankAccountForm } from './useBankAccountForm'

export function BankAccountConfirmScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const form = useBankAccountForm()

  return (
    <BankAccountForm
      form={form}
      notice={t('transfer-balance:bank-account-warning')}
      footer={
        <TextButton
          kind="filledPrimary"
          title={t('transfer-balance:view-transfer-summary')}
          disabled={!form.canSave}
          onPress={() => form.save(() => navigation.navigate('TransferSummary'))}
        />
      }
    />
  )
}
