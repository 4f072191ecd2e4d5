import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAlert } from '@/core/ui/useAlert'
import { TextButton } from '@/design'
import { BankAccountForm } from './BankAccountForm'
import { useBankAccountForm } from './useBankAccountForm'

export function MyBankAccountScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()
  const form = useBankAccountForm()

  const askToDelete = () =>
    showAlert({
      message: t('bank-account:delete-bank-account-question'),
      actionButtons: [{ text: t('common:yes'), style: 'destructive', onPress: form.remove }],
    })

  return (
    <BankAccountForm
      form={form}
      notice={t('bank-account:title')}
      footer={
        <>
          <TextButton
            kind="filledPrimary"
            title={t('bank-account:save-changes')}
            disabled={!form.canSave}
            onPress={() => form.save(() => navigation.goBack())}
          />
          {form.account && (
            <TextButton kind="text" title={t('bank-account:delete-bank-account')} onPress={askToDelete} />
          )}
        </>
      }
    />
  )
}
