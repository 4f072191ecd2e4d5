import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { InviteReferralBanner } from '@/core/account/InviteReferralBanner'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { isAuthenticationRequired } from '@/core/item/itemAuthentication'
import { item_detail_social_share_main_tap } from '@/core/item/itemEvents'
import { useShareItem } from '@/core/item/useShareItem'
import { useListingContext } from '@/core/listing/listingContext'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppDispatch, useAppSelector, useAppStore } from '@/core/store/hooks'
import { CustomToastProvider } from '@/core/ui/toast/CustomToastProvider'
import { useSynchronizedModal } from '@/core/ui/useSynchronizedModal'
import {
  CloseButton,
  colors,
  Divider,
  Illustration,
  Modal,
  SuccessView,
  spacings,
  Text,
  TextButton,
  TopAppBar,
} from '@/design'
import deletedArt from '@/design/art/listing-deleted.svg'
import liveArt from '@/design/art/listing-live.svg'
import { useListingForm } from '../hooks/useListingForm'
import { sell_comp_view } from '../listingEvents'
import { selectForm } from '../state/listingSelectors'
import { done, updateNewListerSelections } from '../state/listingSlice'
import { ListingModals } from './listingModals'

const ART_SIZE = 120

/** Makes a way out of a finished form. Only the first one taken counts. */
function useExit() {
  const dispatch = useAppDispatch()
  const store = useAppStore()
  const { id } = useListingContext()
  return (leave: () => void) => () => {
    if (selectForm(store.getState(), { id })?.currentStep === 'finished') return
    dispatch(done(id))
    leave()
  }
}

export function ListingCompleteModal() {
  const dispatch = useAppDispatch()
  const { manageListings } = useListingContext()
  const close = useExit()(() => {
    dispatch(updateNewListerSelections({ newListerSelections: [] }))
    manageListings()
  })
  const trackView = () => runAfterNavigation(() => dispatch(sell_comp_view.trackThunk()))

  return (
    <EndModal name={ListingModals.LISTING_COMPLETE_MODAL} onShow={trackView} onClose={close}>
      <Listed />
    </EndModal>
  )
}

function Listed() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { sellAnotherItem, inviteFriend } = useListingContext()
  const exit = useExit()
  const { share } = useShareItem()
  const itemId = useListingForm((form) => form.itemId)
  // An item whose check is mandatory stays off sale until the verdict.
  const isHeld = useAppSelector((state) => {
    const detail = state.entity.itemDetails[itemId ?? '']
    return isAuthenticationRequired(detail) && !!detail?.AuthenticItemCriteria?.isMandatory
  })
  const earnings = useAppSelector((state) => state.listing.newListerPotentialEarnings)

  function shareItem() {
    if (!itemId) return
    dispatch(item_detail_social_share_main_tap.trackThunk({ itemId, tapSource: 'sell_comp' }))
    share(itemId)
  }

  const buttons = {
    primaryButtonProps: { title: t('listing:sell-another-item'), onPress: exit(sellAnotherItem) },
    secondaryButtonProps: { title: t('listing:share-your-listing'), onPress: shareItem },
  }

  return (
    <>
      <SuccessView
        top={<Illustration source={liveArt} size={ART_SIZE} />}
        headline={t('common:success')}
        body={t(isHeld ? 'listing:live-once-authenticated' : 'listing:your-listing-is-live')}
        {...(!earnings && buttons)}
      />
      <Divider />
      {earnings ? (
        <ListingPotentialEarnings newListerPotentialEarnings={earnings} sellAnotherItem={exit(sellAnotherItem)} />
      ) : null}
      <InviteReferralBanner withDetail style={styles.invitation} onPress={exit(inviteFriend)} />
    </>
  )
}

type EarningsProps = { newListerPotentialEarnings: number; sellAnotherItem: () => void }

function ListingPotentialEarnings({ newListerPotentialEarnings, sellAnotherItem }: EarningsProps) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  return (
    <View style={styles.earnings}>
      <Text typography="h0" color="primary">
        {formatCurrency(newListerPotentialEarnings)}
      </Text>
      <Text typography="p3" color="mediumGray">
        {t('listing:remaining-potential-earnings')}
      </Text>
      <TextButton
        kind="filledPrimary"
        title={t('listing:keep-on-listing')}
        style={styles.keepOn}
        onPress={sellAnotherItem}
      />
    </View>
  )
}

export function ListingDeleteModal() {
  const { t } = useTranslation()
  const { sellAnotherItem, manageListings } = useListingContext()
  const exit = useExit()

  return (
    <EndModal name={ListingModals.LISTING_DELETE_MODAL} onClose={exit(resetToRootScreen)}>
      <SuccessView
        top={<Illustration source={deletedArt} size={ART_SIZE} />}
        headline={t('listing:out-with-the-old')}
        body={t('listing:your-post-was-successfully-deleted')}
        primaryButtonProps={{ title: t('listing:list-new-item'), onPress: exit(sellAnotherItem) }}
        secondaryButtonProps={{ title: t('listing:manage-listings'), onPress: exit(manageListings) }}
      />
    </EndModal>
  )
}

type Props = { name: string; children: ReactNode; onShow?: () => void; onClose: () => void }

function EndModal({ name, children, onShow, onClose }: Props) {
  return (
    <Modal {...useSynchronizedModal(name)} style={styles.modal} onShow={onShow} onBackButtonPress={onClose}>
      <CustomToastProvider>
        <TopAppBar hidesDivider start={<CloseButton style={styles.close} onPress={onClose} />} />
        <ScrollView>{children}</ScrollView>
      </CustomToastProvider>
    </Modal>
  )
}

const styles = StyleSheet.create({
  modal: { backgroundColor: colors.white },
  close: { marginStart: -5 },
  earnings: { alignItems: 'center', gap: spacings.micro, padding: spacings.xSmall, paddingTop: spacings.standard },
  keepOn: { alignSelf: 'stretch', marginTop: spacings.xSmall },
  invitation: { margin: spacings.xSmall },
})
