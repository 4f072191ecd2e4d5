import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { VerificationProgress } from '@/core/identity/VerificationProgress'
import { getCount } from '@/core/identity/verificationCount'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { makeSelectCurrentUserProfile } from '@/core/store/currentUserSelectors'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { colors, Frame, IconButton, Pressable, spacings, Text, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'

type Props = { style?: StyleProp<ViewStyle>; onHideVerificationStatus: (count: number) => void }

export function MyProfileVerificationStatus({ style, onHideVerificationStatus }: Props) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const helpCenter = useHelpCenter()
  const { showAlert } = useAlert()
  const profile = useMemoizedAppSelector(makeSelectCurrentUserProfile)
  const open = () => navigation.push('TrustAndVerification')

  function askToHide() {
    showAlert({
      title: t('my-profile:verification.close.title'),
      message: t('my-profile:verification.close.body'),
      actionButtons: [{ text: t('common:ok'), onPress: () => onHideVerificationStatus(getCount(profile)) }],
    })
  }

  return (
    <Frame withShadow style={[useHorizontalMargin(), style]}>
      <Pressable accessible={false} tabIndex={-1} style={styles.card} onPress={open}>
        <View style={styles.header}>
          <Pressable accessibilityRole="button" style={styles.title} onPress={open}>
            <Text typography="h5">{t('my-profile:trust-and-verification')}</Text>
          </Pressable>
          <IconButton
            type={{ name: 'iconOnly', size: 'small' }}
            iconKind="help_outline_16"
            iconColor={colors.mediumGray}
            accessibilityLabel={t('accessibility:find-out-more')}
            onPress={() => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.PROFILE_VERIFICATIONS)}
          />
          {profile?.kycVerificationStatus !== api.KycVerificationStatus.IN_PROGRESS && (
            <IconButton
              type={{ name: 'iconOnly' }}
              iconKind="close_24"
              iconColor={colors.darkGray}
              accessibilityLabel={t('accessibility:close')}
              style={styles.close}
              onPress={askToHide}
            />
          )}
        </View>
        <VerificationProgress />
        <Text typography="p3" color="mediumGray">
          {t('my-profile:verification.status-note')}
        </Text>
      </Pressable>
    </Frame>
  )
}

const styles = StyleSheet.create({
  card: { gap: spacings.micro, padding: spacings.xSmall },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
  title: { flexShrink: 1 },
  close: { marginStart: 'auto', marginEnd: -5 },
})
