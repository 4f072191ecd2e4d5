import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { forSignedInUser } from '@/core/account/forSignedInUser'
import { SMSToS } from '@/core/account/SMSToS'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Divider, LoadingStateOverlay, SectionTitle, SwitchListItem, spacings, TaggedText } from '@/design'
import { api } from '@/schema/api'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import { getMfaOptInStatus } from '../mfaOperations'
import { type StatusRow, selectMfaStatuses } from '../mfaSlice'
import { ExceptionDialog } from './ExceptionDialog'
import { TurnOffMfaWarning } from './TurnOffMfaWarning'
import { useToggleMfa } from './useToggleMfa'

const isOn = ({ status }: StatusRow) => status === api.OptInStatus.Status.YES

export const AccountSecurityScreen = forSignedInUser(() => {
  const { t } = useTranslation()
  const { bottom } = useSafeAreaInsets()
  const statuses = useLoadable({
    select: selectMfaStatuses,
    load: getMfaOptInStatus,
    freshFor: Infinity,
  })
  useFinishRegistration()

  return (
    <>
      <LoadableView loadable={statuses}>
        {(rows) => (
          <ScrollView contentContainerStyle={{ paddingBottom: bottom }}>
            <SectionTitle title={t('account-security:header')} />
            <Switches rows={Object.values(rows)} />
            <Divider />
            <Footnote />
          </ScrollView>
        )}
      </LoadableView>
      <ExceptionDialog />
      {statuses.status === 'refreshing' && <LoadingStateOverlay />}
    </>
  )
})

/** Whoever was sent to add a phone number and has verified it finds the medium switched on. */
function useFinishRegistration() {
  const registration = useAppSelector((state) => state.mfa.registrationInProcess)
  const toggleMfa = useAutoUpdatedRef(useToggleMfa())

  useFocusEffect(
    useCallback(() => {
      if (registration?.stage !== 'success') return undefined
      return runAfterNavigation(() => toggleMfa.current(registration.type, true)).cancel
    }, [registration, toggleMfa]),
  )
}

function Switches({ rows }: { rows: StatusRow[] }) {
  const toggleMfa = useToggleMfa()
  const [awaitingTurnOff, setAwaitingTurnOff] = useState<api.MFAType>()

  function change(type: api.MFAType, value: boolean) {
    if (!value && rows.filter(isOn).length === 1) setAwaitingTurnOff(type)
    else toggleMfa(type, value)
  }

  return (
    <View style={styles.switches}>
      {rows.map((row) => (
        <SwitchListItem
          key={row.type}
          text={row.title?.string ?? ''}
          value={isOn(row) && row.type !== awaitingTurnOff}
          disabled={row.disabled}
          onValueChange={(value) => change(row.type, value)}
        />
      ))}
      <TurnOffMfaWarning
        isVisible={awaitingTurnOff !== undefined}
        mfaType={awaitingTurnOff}
        onClose={() => setAwaitingTurnOff(undefined)}
      />
    </View>
  )
}

function Footnote() {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  const links = { '2fa-page': () => openPath(HelpCenterUrlPaths.ARTICLE.ACCOUNT_SECURITY) }

  return (
    <View style={styles.footnote}>
      <TaggedText typography="p2" text={t('account-security:footnote')} links={links} />
      <SMSToS />
    </View>
  )
}

const styles = StyleSheet.create({
  switches: { paddingBottom: spacings.tiny },
  footnote: { gap: spacings.standard, paddingHorizontal: spacings.xSmall, paddingVertical: spacings.standard },
})
