import { useMemo, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useTrackOnSettledFocus } from '@/core/analytics/useViewEvent'
import { HEADER_HEIGHT } from '@/core/navigation/createStackNavigator'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { PagedListView } from '@/core/ui/list/PagedListView'
import {
  keyboardGoesOnDrag,
  LoadingState,
  PlatformKeyboardAvoidingView,
  SearchBar,
  spacings,
  Text,
  TextButton,
  useHorizontalPadding,
} from '@/design'
import { Disclaimer } from '../Disclaimer'
import { invitepage_view } from '../referralEvents'
import { useShareLink } from '../referralHooks'
import { ContactRow } from './ContactRow'
import { type ContactListRow, searchContactRows, toContactRows } from './contactRows'
import { InviteFriendBody } from './InviteFriendBody'
import { type ContactsStatus, useContacts } from './useContacts'

const TOP_TABS_HEIGHT = 45

const keyOf = ({ key }: ContactListRow) => key
const renderRow = ({ key, name, contact }: ContactListRow) => <ContactRow key={key} name={name} contact={contact} />

export function InviteFriendTab() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { top } = useSafeAreaInsets()
  const share = useShareLink('invitepage_friend')
  const { status, handleInviteContactsPress } = useContacts()
  const contacts = useAppSelector((state) => state.invitation.contacts)
  const [query, setQuery] = useState('')
  const all = useMemo(() => (status === 'loaded' ? toContactRows(contacts) : []), [status, contacts])
  const rows = useMemo(() => searchContactRows(all, query), [all, query])
  useTrackOnSettledFocus(() => dispatch(invitepage_view.trackThunk()))

  const header = (
    <View style={[styles.header, useHorizontalPadding()]}>
      <InviteFriendBody />
      <TextButton kind="filledPrimary" title={t('invite:share-button')} style={styles.apart} onPress={share} />
      {status !== 'loaded' && (
        <TextButton kind="outlinedPrimary" title={t('invite:contacts.button')} onPress={handleInviteContactsPress} />
      )}
      {all.length > 0 && (
        <View style={styles.apart}>
          <Text typography="h3" accessibilityRole="header">
            {t('invite:contacts.title')}
          </Text>
          <SearchBar value={query} placeholder={t('invite:contacts.search')} onChangeText={setQuery} />
        </View>
      )}
    </View>
  )

  return (
    <PlatformKeyboardAvoidingView keyboardVerticalOffset={top + HEADER_HEIGHT + TOP_TABS_HEIGHT} style={styles.fill}>
      <PagedListView
        list={{ rows, status: 'loaded' }}
        keyOf={keyOf}
        renderRow={renderRow}
        ListHeaderComponent={header}
        ListFooterComponent={Disclaimer}
        empty={<WithoutContacts status={status} isSearching={all.length > 0} />}
        keyboardDismissMode={keyboardGoesOnDrag}
      />
    </PlatformKeyboardAvoidingView>
  )
}

function WithoutContacts({ status, isSearching }: { status: ContactsStatus; isSearching: boolean }) {
  const { t } = useTranslation()
  if (status === 'unasked') return null
  if (status === 'loading') return <LoadingState size="small" style={styles.spinner} />
  const whenLoaded = isSearching ? 'no-match' : 'none'
  return (
    <Text typography="p3" color="mediumGray" aria-live="polite" style={styles.notice}>
      {t(`invite:contacts.${status === 'loaded' ? whenLoaded : status}`)}
    </Text>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { gap: spacings.xxSmall, paddingTop: spacings.standard },
  apart: { marginTop: spacings.xxSmall },
  spinner: { alignSelf: 'center', marginTop: spacings.xSmall },
  notice: { marginTop: spacings.xSmall, paddingHorizontal: spacings.medium, textAlign: 'center' },
})
