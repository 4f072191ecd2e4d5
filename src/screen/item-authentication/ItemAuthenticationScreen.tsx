import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useItemData } from '@/core/item/useItemData'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { FormScreen } from '@/core/ui/FormScreen'
import { useToast } from '@/core/ui/toast/useToast'
import {
  Checkbox,
  ErrorScreenOverlay,
  Illustration,
  LoadingStateOverlay,
  Pressable,
  spacings,
  Text,
  TextButton,
  TextField,
  ZERO_STATE_TOP_SIZE,
  ZeroState,
} from '@/design'
import authenticArt from '@/design/art/authentic-item.svg'
import { api } from '@/schema/api'
import { useItemAuthenticationContext } from './itemAuthenticationContext'
import { PhotoTypeThumbnail } from './PhotoTypeThumbnail'
import { type AuthenticationForm, useAuthenticationForm } from './useAuthenticationForm'

type Props = { form: AuthenticationForm }

const { SERIAL_NUMBER, DATE_CODE } = api.AuthenticItemAssessmentMetadata.MetadataType
const FACT_LABELS = new Map<number, 'serial-number' | 'date-code'>([
  [SERIAL_NUMBER, 'serial-number'],
  [DATE_CODE, 'date-code'],
])

export function ItemAuthenticationScreen() {
  const { t } = useTranslation()
  const data = useItemData(useItemAuthenticationContext().args.itemId)
  if (data.status === 'ready') return <Steps detail={data.detail} />
  if (data.status === 'loading') return <LoadingStateOverlay />
  return <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: data.retry }} />
}

function Steps({ detail }: { detail: api.ItemDetail }) {
  const { t } = useTranslation()
  const { cancelled } = useItemAuthenticationContext()
  const form = useAuthenticationForm(detail)
  const { step } = form

  if (step === 'nothing' || step === 'review') {
    return (
      <FormScreen contentStyle={styles.centered}>
        <ZeroState
          top={<Illustration source={authenticArt} size={ZERO_STATE_TOP_SIZE} />}
          headline={t(`item-authentication:${step}.title`)}
          body={t(`item-authentication:${step}.body`)}
          ctaButtonProps={{ title: t('common:ok'), onPress: cancelled }}
        />
      </FormScreen>
    )
  }
  return (
    <FormScreen isBusy={form.isBusy} footer={<Buttons form={form} />}>
      <View style={styles.group}>
        <Text typography="h3" accessibilityRole="header">
          {t(`item-authentication:${step}.title`)}
        </Text>
        <Text typography="p3" color="mediumGray">
          {t(`item-authentication:${step}.body`)}
        </Text>
      </View>
      {step === 'photos' && <Evidence form={form} />}
      <Fees form={form} />
    </FormScreen>
  )
}

function Evidence({ form }: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  return (
    <>
      <View style={styles.thumbnails}>
        {form.photoTypes.map((type) => (
          <PhotoTypeThumbnail
            key={type.id}
            type={type}
            onPress={() => navigation.navigate('ItemAuthenticationCamera', { photoTypeId: String(type.id) })}
          />
        ))}
      </View>
      {form.facts.map(({ type, value, isMandatory }) => (
        <TextField
          key={type}
          kind="text"
          label={t(`item-authentication:facts.${FACT_LABELS.get(type) ?? 'other'}`)}
          optionalLabel={isMandatory ? undefined : t('item-authentication:facts.optional')}
          value={value}
          autoCapitalize="characters"
          autoCorrect={false}
          onChangeText={(text) => form.setFact(type, text)}
        />
      ))}
    </>
  )
}

function Fees({ form }: Props) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const fees = form.criteria?.paymentCriteria
  if (!fees) return null

  return (
    <>
      {fees.isCertificateSupported && (
        <View>
          <Text typography="h6">{t('item-authentication:checkbox-title')}</Text>
          <Pressable
            accessibilityRole="checkbox"
            aria-checked={form.withCertificate}
            style={styles.certificate}
            onPress={form.toggleCertificate}
          >
            <Checkbox checked={form.withCertificate} />
            <Text typography="p2" style={styles.fill}>
              {t('item-authentication:checkbox-label', { cost: formatCurrency(fees.certificateFee) })}
            </Text>
          </Pressable>
        </View>
      )}
      <Text typography="p3" color="mediumGray">
        {fees.reviewFee > 0
          ? t('item-authentication:review-fee', { cost: formatCurrency(fees.reviewFee) })
          : t('item-authentication:review-is-free')}
      </Text>
    </>
  )
}

function Buttons({ form }: Props) {
  const { t } = useTranslation()
  const { cancelled } = useItemAuthenticationContext()
  const { showToast } = useToast()

  function finishLater() {
    cancelled()
    runAfterNavigation(() => showToast(t('listing:live-once-authenticated')))
  }

  const goesToCheckout = form.step === 'payment' && form.isFeeDue
  // A check that can't be declined can still wait: the item stays off sale meanwhile.
  const wayOut = form.criteria?.isMandatory
    ? { title: t('item-authentication:finish-later'), onPress: finishLater }
    : { title: t('item-authentication:skip'), onPress: form.confirmCancelAuthentication }
  return (
    <>
      <TextButton
        kind="filledPrimary"
        title={t(goesToCheckout ? 'item-authentication:payment.button' : 'common:submit')}
        disabled={!form.canSubmit}
        onPress={form.handleSubmit}
      />
      <TextButton kind="text" {...wayOut} />
    </>
  )
}

const styles = StyleSheet.create({
  centered: { justifyContent: 'center' },
  fill: { flex: 1 },
  group: { gap: spacings.micro },
  thumbnails: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.xSmall },
  certificate: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
})
