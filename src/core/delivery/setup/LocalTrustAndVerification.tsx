import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { usePhoneNumberFormat } from '@/core/format/contactHooks'
import {
  colors,
  ErrorText,
  Icon,
  ListDivider,
  ListItem,
  LoadingState,
  SectionTitle,
  spacings,
  Text,
  TextButton,
  useHorizontalPadding,
} from '@/design'
import { LoadProblem } from './LoadProblem'
import { type ContactChannel, useContactChannels } from './useContactChannels'

type Props = { showErrors?: boolean; onTurnOn?: (channel: ContactChannel) => void }

export function LocalTrustAndVerification(props: Props) {
  const { t } = useTranslation()
  return (
    <View>
      <SectionTitle title={t('local-delivery:setup.updates')} textProps={{ typography: 'h5' }} />
      <Rows {...props} />
    </View>
  )
}

function Rows({ showErrors, onTurnOn }: Props) {
  const { t } = useTranslation()
  const phoneFormat = usePhoneNumberFormat()
  const channels = useContactChannels()
  if (channels.hasFailed)
    return <LoadProblem message={t('local-delivery:setup.updates-failed')} onRetry={channels.retry} />
  if (!channels.isLoaded) {
    return (
      <View style={styles.loading}>
        <LoadingState size="small" />
      </View>
    )
  }

  const rowOf = (channel: ContactChannel): RowProps => ({
    mainText: t(`local-delivery:setup.${channel}`),
    attained: channels[channel].attained,
    isProcessing: channels[channel].isProcessing,
    statusText: t('local-delivery:setup.turn-on'),
    statusTextAttained: t('local-delivery:setup.on'),
    actionLabel: t(`local-delivery:setup.${channel}-turn-on`),
    errorMessage: showErrors ? t(`local-delivery:setup.${channel}-missing`) : undefined,
    onPress() {
      onTurnOn?.(channel)
      channels[channel].turnOn()
    },
  })
  const editing = channels.sms.attained && {
    showEdit: true,
    statusText: t('common:edit'),
    actionLabel: t('local-delivery:edit-label', { subject: t('local-delivery:location-details.phone-number') }),
    onPress: channels.editNumber,
  }

  return (
    <>
      <Row {...rowOf('sms')} {...editing} subText={channels.phoneNumber && phoneFormat.format(channels.phoneNumber)} />
      <ListDivider />
      <Row {...rowOf('push')} />
    </>
  )
}

type RowProps = {
  mainText: string
  subText?: string
  attained: boolean
  statusText: string
  statusTextAttained: string
  /** What a screen reader calls the button. */
  actionLabel: string
  showEdit?: boolean
  isProcessing: boolean
  errorMessage?: string
  onPress: () => void
}

function Row({ mainText, subText, attained, showEdit = false, errorMessage, ...action }: RowProps) {
  const padding = useHorizontalPadding()
  const end =
    attained && !showEdit ? (
      <View style={styles.attained}>
        <Text typography="p2">{action.statusTextAttained}</Text>
        <Icon kind="checkmark_24" color={colors.darkGray} />
      </View>
    ) : (
      <TextButton
        kind={showEdit ? 'text' : 'filledGray'}
        size="small"
        omitPadding={showEdit}
        title={action.statusText}
        accessibilityLabel={action.actionLabel}
        disabled={action.isProcessing}
        onPress={action.onPress}
      />
    )
  const body = (
    <>
      <Text typography="p2">{mainText}</Text>
      {subText ? (
        <Text typography="p3" color="mediumGray">
          {subText}
        </Text>
      ) : null}
    </>
  )

  return (
    <View>
      <ListItem style={styles.row} bodyContent={body} endContent={end} />
      {!attained && errorMessage ? <ErrorText style={[styles.error, padding]}>{errorMessage}</ErrorText> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { minHeight: 60, paddingVertical: spacings.xxSmall },
  attained: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
  error: { paddingBottom: spacings.xxSmall },
  loading: { minHeight: 128, alignItems: 'center', justifyContent: 'center' },
})
