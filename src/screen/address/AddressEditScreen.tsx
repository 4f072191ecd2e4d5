import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StateField } from '@/core/address/StateField'
import { useAddresses } from '@/core/address/useAddresses'
import { getHighVolumeSeller } from '@/core/api/endpoints/kyc'
import { useEffectWithAutoCleanup } from '@/core/store/useEffectWithAutoCleanup'
import { FieldPair } from '@/core/ui/FieldPair'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { LabeledTextInput, TextButton, type TextInputHandle } from '@/design'
import type { api } from '@/schema/api'
import { useAddressEditContext } from './addressEditContext'
import { useAddressForm } from './useAddressForm'

export function AddressEditScreen() {
  const { id } = useAddressEditContext().args
  useEffectWithAutoCleanup(({ dispatchWAC }) => void dispatchWAC(getHighVolumeSeller()))
  return id === undefined ? <AddressForm /> : <SavedAddressForm id={id} />
}

function SavedAddressForm({ id }: { id: number }) {
  return (
    <LoadableView loadable={useAddresses({ freshFor: Infinity })}>
      {(addresses) => <AddressForm saved={addresses.find((address) => address.id === id)} />}
    </LoadableView>
  )
}

function AddressForm({ saved }: { saved?: api.DeliverAddress }) {
  const { t } = useTranslation()
  const { values, isZipValid, isIncomplete, isBusy, onChange, save } = useAddressForm(saved)
  const inputs = {
    lastName: useRef<TextInputHandle>(null),
    address1: useRef<TextInputHandle>(null),
    address2: useRef<TextInputHandle>(null),
    zip: useRef<TextInputHandle>(null),
  }
  const field = (name: Exclude<keyof typeof values, 'state'>) => ({
    title: t(`address:form.${name}`),
    value: values[name],
    autoCapitalize: 'words' as const,
    autoCorrect: false,
    onChangeText: onChange(name),
  })

  return (
    <FormScreen
      isBusy={isBusy}
      footer={<TextButton kind="filledPrimary" title={t('common:save')} disabled={isIncomplete} onPress={save} />}
    >
      <FieldPair>
        <LabeledTextInput {...field('firstName')} autoComplete="given-name" nextInput={inputs.lastName} />
        <LabeledTextInput
          {...field('lastName')}
          ref={inputs.lastName}
          autoComplete="family-name"
          nextInput={inputs.address1}
        />
      </FieldPair>
      <LabeledTextInput
        {...field('address1')}
        ref={inputs.address1}
        autoComplete="address-line1"
        nextInput={inputs.address2}
      />
      <LabeledTextInput
        {...field('address2')}
        ref={inputs.address2}
        isOptional
        autoComplete="address-line2"
        nextInput={inputs.zip}
      />
      <LabeledTextInput
        {...field('zip')}
        ref={inputs.zip}
        autoComplete="postal-code"
        keyboardType="number-pad"
        hintMessage={t('address:form.zip-hint')}
        errorMessage={isZipValid ? undefined : t('address:form.zip-error')}
      />
      <FieldPair>
        <LabeledTextInput {...field('city')} textContentType="addressCity" />
        <StateField value={values.state} onChange={onChange('state')} />
      </FieldPair>
    </FormScreen>
  )
}
