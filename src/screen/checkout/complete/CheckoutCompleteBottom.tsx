import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { InviteReferralBanner } from '@/core/account/InviteReferralBanner'
import { useCheckoutContext, type VerificationDestination } from '@/core/checkout/checkoutContext'
import {
  boughtItemIdsOf,
  itemIdsOfFailure,
  makeSelectSuccessfulItems,
  selectExecution,
} from '@/core/checkout/checkoutSelectors'
import { useAppSelector } from '@/core/store/hooks'
import { useWeb } from '@/core/web/useWeb'
import { Divider, Frame, Image, spacings, Text, TextButton, useHorizontalPadding } from '@/design'
import { api } from '@/schema/api'
import { useCheckoutSelector, useCheckoutState } from '../checkoutHooks'
import { ItemCell } from '../items/ItemCell'

type Props = { isSuccessOnly: boolean; onDismiss: () => void }

const { Code } = api.Error

const VERIFICATION_DESTINATIONS: Partial<Record<api.Error.Code, VerificationDestination>> = {
  [Code.KYC_REQUIRED]: 'cip',
  [Code.ID_VERIFICATION_REQUIRED]: 'cip',
  [Code.CIP_REQUIRED]: 'cip',
  [Code.CARD_VERIFICATION_REQUIRED]: 'cardPrompt',
  [Code.CARD_VERIFICATION_IN_PROGRESS]: 'card',
  [Code.DOC_VALID_REQUIRED_XOR_ID_VERIF]: 'id',
  [Code.DOC_VALID_REQUIRED_XOR_FAIL]: 'id',
}

export function CheckoutCompleteBottom({ isSuccessOnly, onDismiss }: Props) {
  const padding = useHorizontalPadding()
  const { inviteFriend } = useCheckoutContext()
  const isFetchingWarranties = useCheckoutState((checkout) => checkout.isFetchingWarranties)
  const plan = useCheckoutState(({ warrantyPlans }) => warrantyPlans[0])
  const item = useCheckoutSelector(makeSelectSuccessfulItems)?.[0]
  if (isFetchingWarranties) return null
  if (!isSuccessOnly) return <CheckoutCompletePartialFailures />

  function invite() {
    onDismiss()
    inviteFriend()
  }

  return (
    <>
      <Divider />
      <View style={[styles.offer, padding]}>
        {item && plan ? (
          <WarrantyBanner item={item} plan={plan} />
        ) : (
          <InviteReferralBanner withDetail onPress={invite} />
        )}
      </View>
    </>
  )
}

function CheckoutCompletePartialFailures() {
  const { t } = useTranslation()
  const padding = useHorizontalPadding()
  const { id, backToCart, verificationOnPartialFailure } = useCheckoutContext()
  const execution = useAppSelector((state) => selectExecution(state, { id })) ?? new api.CheckoutExecutionItemsDetails()
  const { partialFailures, globalError } = execution
  const boughtIds = boughtItemIdsOf(execution)
  const failures =
    partialFailures.length > 0
      ? partialFailures.map((failure) => ({ message: failure.error?.message, itemIds: itemIdsOfFailure(failure) }))
      : [{ message: globalError?.message, itemIds: [] }]
  const destination = globalError && VERIFICATION_DESTINATIONS[globalError.code]
  const wayOut = destination
    ? { title: t('common:verify'), onPress: () => verificationOnPartialFailure(destination) }
    : { title: t('common:got-it'), onPress: backToCart }

  return (
    <View style={[styles.results, padding]}>
      {boughtIds.length > 0 && (
        <Frame role="group" aria-label={t('checkout-complete:bought')}>
          {boughtIds.map((itemId) => (
            <ItemCell key={itemId} itemId={itemId} />
          ))}
        </Frame>
      )}
      {boughtIds.length > 0 && <Divider />}
      {failures.map(({ message, itemIds }) => (
        <Frame key={`${itemIds}${message}`} role="group" aria-label={t('checkout-complete:not-bought')}>
          {message ? (
            <Text typography="p2" color="negative" style={styles.reason}>
              {message}
            </Text>
          ) : null}
          {itemIds.map((itemId) => (
            <ItemCell key={itemId} itemId={itemId} style={styles.failed} />
          ))}
          <TextButton kind="filledPrimary" {...wayOut} style={styles.inset} />
        </Frame>
      ))}
    </View>
  )
}

function WarrantyBanner({ item, plan }: { item: api.Item; plan: api.WarrantyPlan }) {
  const { t } = useTranslation()
  const { openURL } = useWeb()
  const { vendor } = plan
  return (
    <View style={styles.results}>
      <Text typography="h3" accessibilityRole="header">
        {t('checkout:warranty-header')}
      </Text>
      <Frame>
        <View style={[styles.row, styles.inset]}>
          <Image source={{ uri: item.photoUrl }} urlTemplate="thumbnail" style={styles.photo} />
          <Text typography="p3" style={styles.name}>
            {item.name}
          </Text>
        </View>
        <Divider />
        <Text typography="p2" style={styles.inset}>
          {plan.message}
        </Text>
      </Frame>
      <View style={styles.vendor}>
        <Text typography="p4">{t('checkout:warranty-provided-by')}</Text>
        {vendor && (
          <Image
            source={{ uri: vendor.smallIconUrl }}
            urlTemplate="none"
            contentFit="contain"
            accessibilityLabel={vendor.name}
            style={styles.logo}
          />
        )}
      </View>
      <TextButton kind="filledPrimary" title={t('checkout:warranty-cta')} onPress={() => openURL(plan.purchaseUrl)} />
    </View>
  )
}

const styles = StyleSheet.create({
  offer: { marginTop: spacings.medium },
  results: { gap: spacings.xSmall },
  reason: { marginHorizontal: spacings.xSmall, marginTop: spacings.xSmall },
  failed: { paddingBottom: 0 },
  inset: { margin: spacings.xSmall },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  photo: { width: 64, height: 64, borderRadius: 2 },
  name: { flex: 1 },
  vendor: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacings.tiny },
  logo: { width: 50, height: 28 },
})
