import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { HeaderButton } from '@/core/navigation/HeaderButton'
import { FormScreen, fullWidthForm } from '@/core/ui/FormScreen'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { colors, spacings, TaggedText, Text, TextButton, useHorizontalPadding } from '@/design'
import { getContactPath } from '@/screen/order/orderOperations'

type Props = {
  /** From 0 to 100. */
  progress?: number
  title?: string
  subtitle?: string
  isBusy?: boolean
  footer?: ReactNode
  children?: ReactNode
}

/** The page of one step of the details flow or the scheduler. Its children bring their own margins. */
export function LocalStep({ progress, title, subtitle, children, ...form }: Props) {
  const padding = useHorizontalPadding()
  return (
    <>
      {progress !== undefined && <LocalSchedulerProgressBar percentage={progress} />}
      <FormScreen contentStyle={fullWidthForm} {...form}>
        {title !== undefined && (
          <View style={[styles.heading, padding]}>
            <Text typography="h2" accessibilityRole="header">
              {title}
            </Text>
            {subtitle !== undefined && <TaggedText typography="p3" color="mediumGray" text={subtitle} />}
          </View>
        )}
        {children}
      </FormScreen>
    </>
  )
}

export function NextButton({ isEnabled = true, onPress }: { isEnabled?: boolean; onPress: () => void }) {
  const { t } = useTranslation()
  return <TextButton kind="filledPrimary" title={t('common:next')} disabled={!isEnabled} onPress={onPress} />
}

export function LocalHelpButton(order: { isSeller: boolean; itemId: string }) {
  const { t } = useTranslation()
  const helpCenter = useHelpCenter()
  const openContactPage = () => helpCenter.openPath(HelpCenterUrlPaths.CONTACT.dynamic(getContactPath(order)))
  return <HeaderButton kind="textSubtle" title={t('common:help')} onPress={openContactPage} />
}

function LocalSchedulerProgressBar({ percentage }: { percentage: number }) {
  const share = percentage >= 0 && percentage <= 100 ? percentage : 0
  return (
    <View role="progressbar" aria-valuemin={0} aria-valuemax={100} aria-valuenow={share} style={styles.bar}>
      <View style={[styles.fill, { width: `${share}%` }]} />
    </View>
  )
}

const styles = StyleSheet.create({
  heading: { gap: spacings.tiny, paddingTop: spacings.standard, paddingBottom: spacings.xSmall },
  bar: { height: 5, borderTopWidth: 1, borderTopColor: colors.ultraLightGray, backgroundColor: colors.paperWhite },
  fill: { height: '100%', backgroundColor: colors.primary },
})
