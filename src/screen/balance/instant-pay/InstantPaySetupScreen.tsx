/*
 * Walks the user through the two steps needed before instant pay: proving identity, then choosing
 * a card. Two loads feed it: the transfer init answer says whether the identity is verified, and
 * the verification status tells a check in progress from one not started. Together they give one
 * identity state that drives texts and buttons, and the card step opens only when that state is
 * done.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getKycVerificationStatus } from '@/core/api/endpoints/kyc'
import { postTransferInit } from '@/core/api/endpoints/transfer'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { isLoading } from '@/core/store/loadable'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { Divider, Illustration, spacings, startSizes, Text, TextButton, type TextButtonKind } from '@/design'
import cardArt from '@/design/art/spot-card.svg'
import idArt from '@/design/art/spot-id.svg'
import { api } from '@/schema/api'
import { HelpLink } from '../HelpLink'
import { selectTransferInit } from '../transferSlice'

const IN_REVIEW = api.KycRequestVerificationStatus.KYC_REQUEST_VERIFICATION_STATUS_ID_VERIFICATION_IN_PROGRESS

export function InstantPaySetupScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  // This load gates the whole view through LoadableView, whereas the one after it only adds to the
  // busy state.
  const init = useLoadable({ select: selectTransferInit, load: postTransferInit })
  const review = useLoadable({
    select: (state) => state.governmentIdVerification.verificationStatus,
    load: getKycVerificationStatus,
  })
  // Missing data or missing eligibility counts as not verified, so the card step stays closed
  // until the answer says otherwise.
  const isVerified = !!init.data?.instantPayEligibility?.isPrecheckVerified
  // Anything but the in-progress status falls back to 'open', including no data after a failed
  // load, so the user can still start the verification.
  const unverified = review.data === IN_REVIEW ? 'in-review' : 'open'
  // The init answer wins over the verification status: if the precheck is verified while the other
  // answer still says in progress, the result is 'done'. The value is also part of the translation
  // keys below, so each of 'done', 'in-review' and 'open' needs a description and a button text
  // under setup.identity.
  const identity = isVerified ? 'done' : unverified

  // Just one of the two steps can be pressed at a time. With 'open' the identity button is filled
  // and enabled and the card button disabled; with 'done' it is the reverse; with 'in-review' both
  // are outlined and disabled, and the user has to wait.
  return (
    <LoadableView loadable={init}>
      {() => (
        <FormScreen isBusy={isLoading(init) || isLoading(review)}>
          <View style={styles.intro}>
            <Text typography="h2" accessibilityRole="header">
              {t('transfer-balance:setup.title')}
            </Text>
            <Text typography="p2">{t('transfer-balance:setup.description')}</Text>
          </View>
          <InstantPaySetupStep
            icon={idArt}
            title={t('transfer-balance:setup.identity.title')}
            description={t(`transfer-balance:setup.identity.${identity}.description`)}
            buttonTitle={t(`transfer-balance:setup.identity.${identity}.button`)}
            buttonKind={identity === 'open' ? 'filledPrimary' : 'outlinedPrimary'}
            buttonDisabled={identity !== 'open'}
            onPress={() => navigation.navigate('GovernmentIdVerification', { kycTrigger: 'user' })}
          />
          <Divider />
          <InstantPaySetupStep
            icon={cardArt}
            title={t('transfer-balance:setup.card.title')}
            description={t('transfer-balance:setup.card.description')}
            buttonTitle={t('transfer-balance:instant-pay-select-card.title')}
            buttonKind={isVerified ? 'filledPrimary' : 'outlinedPrimary'}
            buttonDisabled={!isVerified}
            onPress={() => navigation.navigate('InstantPaySelectCard')}
          />
          <HelpLink title={t('transfer-balance:setup.help')} path={HelpCenterUrlPaths.ARTICLE.KYC} />
        </FormScreen>
      )}
    </LoadableView>
  )
}

type StepProps = {
  /**
   * A number because React Native refers to bundled images by asset id.
   */
  icon: number
  title: string
  description: string
  buttonTitle: string
  buttonKind: TextButtonKind
  buttonDisabled: boolean
  onPress: () => void
}

/**
 * Holds no state and knows nothing of the order of steps; the caller decides style, availability
 * and action.
 */
function InstantPaySetupStep({
  icon,
  title,
  description,
  buttonTitle,
  buttonKind,
  buttonDisabled,
  onPress,
}: StepProps) {
  return (
    <View style={styles.step}>
      <View style={styles.row}>
        <Illustration source={icon} size={startSizes.small} />
        <View style={styles.texts}>
          <Text typography="h5">{title}</Text>
          <Text typography="p2">{description}</Text>
        </View>
      </View>
      <TextButton kind={buttonKind} title={buttonTitle} disabled={buttonDisabled} onPress={onPress} />
    </View>
  )
}

/**
 * The flex on texts makes long descriptions wrap beside the icon instead of running past the edge
 * of the row.
 */
const styles = StyleSheet.create({
  intro: { gap: spacings.tiny },
  step: { gap: spacings.xSmall },
  row: { flexDirection: 'row', gap: spacings.xSmall },
  texts: { flex: 1, gap: spacings.micro },
})
