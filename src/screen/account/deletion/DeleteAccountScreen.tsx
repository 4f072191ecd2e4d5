/*
 * Shows what remains in the account and collects the reasons for leaving it, with an optional
 * comment and links to the legal pages. The exported screen loads the credit first and hands its
 * total to DeletionForm, which reads the sales balance from the store itself. The chosen reasons,
 * the comment and the busy flag live in useAccountDeletion; the form displays them and passes
 * presses and typing back. Its footer button does not delete at once but calls askToDelete, which
 * asks for confirmation.
 */
import { Fragment } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { forSignedInUser } from '@/core/account/forSignedInUser'
import { getCurrentCredit } from '@/core/api/endpoints/credit'
import { selectCredit } from '@/core/balance/creditSlice'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { Paths } from '@/core/web/paths'
import { useVendaroURL } from '@/core/web/useVendaroURL'
import { useWeb } from '@/core/web/useWeb'
import {
  Checkbox,
  colors,
  IconButton,
  Illustration,
  LabeledTextInput,
  ListDivider,
  ListItem,
  PlatformPressable,
  SectionTitle,
  spacings,
  TaggedText,
  Text,
  TextButton,
  ZERO_STATE_TOP_SIZE,
} from '@/design'
import goodbyeArt from '@/design/art/account-goodbye.svg'
import { REASONS, type Reason, useAccountDeletion } from './useAccountDeletion'

/**
 * Limits typing in the comment field; useAccountDeletion sends the comment without checking its
 * length again.
 */
const MAX_COMMENT_LENGTH = 1000

/**
 * DeletionForm is mounted from LoadableView's render function, so it receives a loaded total and
 * needs no loading state of its own for the credit.
 */
export const DeleteAccountScreen = forSignedInUser(() => {
  const credit = useLoadable({ select: selectCredit, load: getCurrentCredit, freshFor: Infinity })
  return <LoadableView loadable={credit}>{({ currentTotal }) => <DeletionForm credit={currentTotal} />}</LoadableView>
})

function DeletionForm({ credit }: { credit: number }) {
  const { t } = useTranslation()
  const { openURL } = useWeb()
  const { makeWebURL } = useVendaroURL()
  // A summary that is not in the store counts as 0. The form starts no request for it;
  // useCloseAccount, which navigates here, asks for the sales when its own screen gains focus.
  const balance = useAppSelector((state) => state.userSales.userSalesSummary.data?.currentSales ?? 0)
  const { reasons, toggleReason, comment, setComment, isBusy, askToDelete } = useAccountDeletion()
  // Each URL is built when its link is pressed, not while rendering.
  const links = { privacy: () => openURL(makeWebURL(Paths.PRIVACY_POLICY)), tos: () => openURL(makeWebURL(Paths.TOS)) }

  // The footer button stays disabled until at least one reason is ticked, while the comment may
  // stay empty. The rows follow the order of REASONS and share one toggleReason, to which each row
  // passes its own reason.
  return (
    <FormScreen
      isBusy={isBusy}
      footer={
        <TextButton
          kind="filledPrimary"
          title={t('screens:DeleteAccount')}
          disabled={reasons.length === 0}
          onPress={askToDelete}
        />
      }
    >
      <View style={styles.top}>
        <Illustration source={goodbyeArt} size={ZERO_STATE_TOP_SIZE} />
        <Text typography="h2" accessibilityRole="header" style={styles.centered}>
          {t('delete-account:headline')}
        </Text>
        <Text typography="p2" color="mediumGray" style={styles.centered}>
          {t('delete-account:body')}
        </Text>
      </View>
      <View style={styles.rows}>
        <AmountRow subject="credits" amount={credit} />
        <ListDivider />
        <AmountRow subject="balance" amount={balance} />
        <SectionTitle title={t('delete-account:why')} />
        {REASONS.map((reason, index) => (
          <Fragment key={reason}>
            {index > 0 && <ListDivider />}
            <ReasonRow reason={reason} isChecked={reasons.includes(reason)} onPress={toggleReason} />
          </Fragment>
        ))}
      </View>
      <LabeledTextInput
        title={t('delete-account:comment')}
        value={comment}
        isOptional
        multiline
        maxLength={MAX_COMMENT_LENGTH}
        onChangeText={setComment}
      />
      <TaggedText typography="p3" color="mediumGray" text={t('delete-account:legal')} links={links} />
    </FormScreen>
  )
}

/**
 * The translated title labels the row and is also inserted into the help button's accessibility
 * label, so a screen reader can tell the two help buttons apart. Both open the same sheet, which
 * explains both subjects. Fraction digits are requested even for whole amounts, so the two rows
 * read alike.
 */
function AmountRow({ subject, amount }: { subject: 'credits' | 'balance'; amount: number }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const formatCurrency = useFormatCurrency()
  const title = t(`delete-account:${subject}`)

  return (
    <ListItem
      bodyContent={<Text typography="p2">{title}</Text>}
      endContent={
        <View style={styles.amount}>
          <Text typography="h5">{formatCurrency(amount, { displayFractionDigits: 'always' })}</Text>
          <IconButton
            type={{ name: 'iconOnly', size: 'small' }}
            iconKind="help_outline_16"
            iconColor={colors.mediumGray}
            accessibilityLabel={t('delete-account:about', { subject: title })}
            onPress={() => navigation.navigate('DeleteAccountBottomSheet')}
          />
        </View>
      }
    />
  )
}

type ReasonProps = { reason: Reason; isChecked: boolean; onPress: (reason: Reason) => void }

/**
 * The whole row acts as the checkbox: role and checked state sit on the pressable, and the inner
 * Checkbox gets no handler and merely mirrors isChecked. The reason completes a translation key,
 * as 'privacy' reads delete-account:reasons.privacy, so an addition to REASONS needs its text
 * there.
 */
function ReasonRow({ reason, isChecked, onPress }: ReasonProps) {
  const { t } = useTranslation()
  return (
    <PlatformPressable accessibilityRole="checkbox" aria-checked={isChecked} onPress={() => onPress(reason)}>
      <ListItem
        startContent={<Checkbox checked={isChecked} />}
        bodyContent={<Text typography="p2">{t(`delete-account:reasons.${reason}`)}</Text>}
      />
    </PlatformPressable>
  )
}

/**
 * The negative margins on `rows` widen the list by spacings.xSmall on both sides and take
 * spacings.tiny off the gaps above and below it.
 */
const styles = StyleSheet.create({
  top: { alignItems: 'center', gap: spacings.tiny },
  centered: { textAlign: 'center' },
  rows: { marginHorizontal: -spacings.xSmall, marginVertical: -spacings.tiny },
  amount: { flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
})
