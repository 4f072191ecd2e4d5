import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import {
  colors,
  Icon,
  IconButton,
  spacings,
  TableCellWithImage,
  Text,
  TextButton,
  useIsAccessibilityFontScale,
} from '@/design'

type Props = {
  icon: ReactNode
  title: string
  subtext?: string
  showHelpLink?: boolean
  isVerified: boolean
  isUnderReview?: boolean
  onVerifyPress: () => void
}

export function VerificationTableCell(props: Props) {
  const { icon, title, subtext, showHelpLink = false } = props
  const isStacked = useIsAccessibilityFontScale()
  const details = subtext ? <Subtext text={subtext} showHelpLink={showHelpLink} /> : undefined
  const state = <State {...props} />
  return (
    <TableCellWithImage
      role="group"
      aria-label={title}
      start={<View style={styles.icon}>{icon}</View>}
      startSize="small"
      title={title}
      titleStyle="semibold"
      isTitleMultipleLines
      subtext={
        isStacked ? (
          <View style={styles.stack}>
            {details}
            {state}
          </View>
        ) : (
          details
        )
      }
      end={isStacked ? undefined : state}
    />
  )
}

function Subtext({ text, showHelpLink }: { text: string; showHelpLink: boolean }) {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  return (
    <View style={styles.row}>
      <Text typography="p3" color="mediumGray" style={styles.subtext}>
        {text}
      </Text>
      {showHelpLink && (
        <IconButton
          type={{ name: 'iconOnly', size: 'small' }}
          iconKind="help_outline_16"
          iconColor={colors.mediumGray}
          accessibilityLabel={t('accessibility:find-out-more')}
          onPress={() => openPath(HelpCenterUrlPaths.ARTICLE.PROFILE_VERIFICATIONS)}
        />
      )}
    </View>
  )
}

function State({ isVerified, isUnderReview, onVerifyPress }: Props) {
  const { t } = useTranslation()
  if (isVerified) {
    return (
      <View style={styles.row}>
        <Text typography="p2" color="primary">
          {t('trust-and-verification:verified')}
        </Text>
        <Icon kind="checkmark_24" color={colors.primary} />
      </View>
    )
  }
  if (isUnderReview) {
    return (
      <Text typography="p2" color="mediumGray">
        {t('trust-and-verification:under-review')}
      </Text>
    )
  }
  return (
    <TextButton
      kind="outlinedPrimary"
      size="small"
      title={t('trust-and-verification:verify')}
      onPress={() => onVerifyPress()}
    />
  )
}

const styles = StyleSheet.create({
  icon: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', maxWidth: '100%', gap: spacings.micro },
  stack: { alignItems: 'flex-start', gap: spacings.tiny },
  subtext: { flexShrink: 1, minWidth: 0 },
})
