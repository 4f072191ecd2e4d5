import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { FloatingArea, useFloatingButtonScroll } from '@/core/ui/floating/FloatingArea'
import { SynchronizedModalsContextProvider } from '@/core/ui/SynchronizedModalsContext'
import { useSynchronizedModal } from '@/core/ui/useSynchronizedModal'
import { Dialog, DialogContent, FloatingActionButton, spacings, TextButton } from '@/design'
import { api } from '@/schema/api'
import { HomeLayout } from './HomeLayout'
import { home_sell_view } from './homeEvents'

// The modal that sends the user here is still closing.
const MODAL_DELAY_MS = 300

export function SellScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { bounceValue, scrollProps } = useFloatingButtonScroll()
  const activeModal = useActiveModal()

  useFocusEffect(useCallback(() => runAfterNavigation(() => dispatch(home_sell_view.trackThunk())).cancel, [dispatch]))

  return (
    <View style={styles.screen}>
      <HomeLayout tab={api.HomeTab.SELL} contentContainerStyle={styles.content} {...scrollProps} />
      <FloatingArea bounceValue={bounceValue}>
        <FloatingActionButton
          title={t('home:start-listing')}
          iconKind="camera_24"
          onPress={() => navigation.navigate('ListingStack', { mode: 'new', source: { kind: 'nlo' } })}
        />
      </FloatingArea>
      <SynchronizedModalsContextProvider activeModal={activeModal}>
        <SavedAndListLaterDialog />
      </SynchronizedModalsContextProvider>
    </View>
  )
}

function useActiveModal() {
  const modal = useAppRouteParams('Sell')?.modal
  const [activeModal, setActiveModal] = useState<string | null>(null)
  useEffect(() => {
    if (!modal) return setActiveModal(null)
    const timer = setTimeout(() => setActiveModal(modal), MODAL_DELAY_MS)
    return () => clearTimeout(timer)
  }, [modal])
  return activeModal
}

function SavedAndListLaterDialog() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const modal = useSynchronizedModal('save_list_later_dialog')
  const close = () => navigation.navigate('Sell', { modal: undefined })
  return (
    <Dialog {...modal} showCloseButton={false} onBackButtonPress={close} onBackdropPress={close}>
      <DialogContent
        title={t('listing:selection.your-items-are-saved')}
        bodyText={t('listing:selection.listings-are-saved-body')}
        primaryButton={<TextButton kind="filledPrimary" title={t('listing:selection.got-it')} onPress={close} />}
      />
    </Dialog>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { paddingBottom: spacings.xLarge },
})
