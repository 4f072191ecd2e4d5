import { type ReactNode, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { stringMasker } from '@/core/format/labels'
import { digitsOf } from '@/core/payment/cardFormat'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { colors, LabeledTextInput, spacings, Text, type TextInputHandle } from '@/design'
import { HelpLink } from '../HelpLink'
import type { BankAccountFormState } from './useBankAccountForm'

type Props = { form: BankAccountFormState; notice: string; footer: ReactNode }

export function BankAccountForm({ form, notice, footer }: Props) {
  const { t } = useTranslation()
  const { account, keptNumbers } = form
  const routingInput = useRef<TextInputHandle>(null)
  const checkingInput = useRef<TextInputHandle>(null)

  return (
    <LoadableView loadable={form.saved}>
      {() => (
        <FormScreen isBusy={form.isFetching} footer={footer}>
          <Text typography="p3" style={styles.notice}>
            {notice}
          </Text>
          <LabeledTextInput
            title={t('bank-account:holders-name')}
            value={form.accountHoldersName}
            errorMessage={form.isValid.name ? undefined : t('bank-account:holders-name-error')}
            autoComplete="name"
            autoCapitalize="words"
            autoCorrect={false}
            nextInput={routingInput}
            onChangeText={(accountHoldersName) => form.change({ accountHoldersName })}
          />
          <LabeledTextInput
            ref={routingInput}
            title={t('bank-account:routing-number')}
            value={form.routingNumber}
            placeholder={stringMasker(keptNumbers?.routingNumber) || t('bank-account:routing-number-placeholder')}
            errorMessage={form.isValid.routing ? undefined : t('bank-account:routing-number-error')}
            keyboardType="number-pad"
            autoComplete="off"
            nextInput={checkingInput}
            onChangeText={(text) => form.change({ routingNumber: digitsOf(text) })}
          />
          <LabeledTextInput
            ref={checkingInput}
            title={t('bank-account:account-number')}
            value={form.checkingNumber}
            placeholder={stringMasker(keptNumbers?.accountNumber) || t('bank-account:account-number-placeholder')}
            errorMessage={form.isValid.checking ? undefined : t('bank-account:account-number-error')}
            hintMessage={account ? t('bank-account:keep-hint') : undefined}
            keyboardType="number-pad"
            autoComplete="off"
            onChangeText={(text) => form.change({ checkingNumber: digitsOf(text) })}
          />
          <HelpLink title={t('bank-account:help')} path={HelpCenterUrlPaths.ARTICLE.DIRECT_DEPOSIT} />
        </FormScreen>
      )}
    </LoadableView>
  )
}

const styles = StyleSheet.create({
  notice: { padding: spacings.xSmall, borderRadius: 4, overflow: 'hidden', backgroundColor: colors.primaryHighlight },
})
