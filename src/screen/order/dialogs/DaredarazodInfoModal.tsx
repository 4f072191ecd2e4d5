/*
 * Introduces the return pickup service in a dialog whose visibility is kept in the store. Mounting
 * dispatches `getDaredarazodModalViewData`, and the dialog shows when the store's flag is set and
 * the screen is focused. Both buttons record an event first; declining then just dismisses, while
 * scheduling closes the dialog and goes on to `onPressCTA`.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { colors, Dialog, Illustration, spacings, Text, TextButton } from '@/design'
import returnsService from '@/design/art/returns-service.svg'
import spotCalendar from '@/design/art/spot-calendar.svg'
import spotParcel from '@/design/art/spot-parcel.svg'
import spotTruck from '@/design/art/spot-truck.svg'
import { os_daredarazod_modal_decline, os_daredarazod_modal_schedule } from '../orderEvents'
import { getDaredarazodModalViewData, setDaredarazodModalViewData } from '../orderPreferences'
import { useClosingDialog } from './useClosingDialog'

type Props = { itemId: string; initialDialogCopies: string[]; onPressCTA: () => void }

/** Introduces the pickup of returns. Only its two buttons close it. */
export function DaredarazodInfoModal({ itemId, initialDialogCopies, onPressCTA }: Props) {
  // The copies are identified by position alone, so their order is part of the contract: headline,
  // introduction, three features, disclaimer. A shorter array leaves the last ones undefined, and
  // entries after the sixth are ignored.
  const [headline, introduction, first, second, third, disclaimer] = initialDialogCopies
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const isFocused = useIsFocused()
  const isVisible = useAppSelector((state) => state.orderStatus.daredarazodModalData.isVisible)
  // Both ways of closing end in this dispatch; there is no local visibility state to keep in step
  // with the store.
  const dismiss = () => void dispatch(setDaredarazodModalViewData())
  // Losing focus hides the dialog without dismissing it. If the flag is still set when the user
  // comes back to the screen, it shows again.
  const { dialogProps, closeThen } = useClosingDialog({ visible: isVisible && isFocused, onCloseButtonPress: dismiss })

  // The request is made in an effect, so the first render uses whatever flag the store already
  // holds.
  useEffect(() => {
    dispatch(getDaredarazodModalViewData())
  }, [dispatch])

  function decline() {
    dispatch(os_daredarazod_modal_decline.trackThunk({ itemId }))
    dismiss()
  }

  function schedule() {
    dispatch(os_daredarazod_modal_schedule.trackThunk({ itemId }))
    // `closeThen` returns a handler and does not run it, hence the second pair of parentheses.
    // Calling `onPressCTA` directly would skip the closing.
    closeThen(onPressCTA)()
  }

  const header = (
    <View style={[styles.row, styles.header]}>
      <Text typography="h2" color="white" accessibilityRole="header" style={styles.fill}>
        {headline}
      </Text>
      <Illustration source={returnsService} size={88} />
    </View>
  )

  return (
    <Dialog {...dialogProps} showCloseButton={false} bannerImage={header} contentStyle={styles.content}>
      <Text typography="p2">{introduction}</Text>
      <Feature art={spotCalendar} text={first} />
      <Feature art={spotParcel} text={second} />
      <Feature art={spotTruck} text={third} />
      <Text typography="p4" color="mediumGray">
        {disclaimer}
      </Text>
      <View style={styles.buttons}>
        <TextButton
          kind="filledGray"
          title={t('order-status:daredarazod.modal-dismiss')}
          style={styles.button}
          onPress={decline}
        />
        <TextButton
          kind="filledPrimary"
          title={t('order-status:daredarazod.modal-cta')}
          style={styles.button}
          onPress={schedule}
        />
      </View>
    </Dialog>
  )
}

/**
 * `text` may be undefined because it comes from a position in the copies array; the row then shows
 * its picture with no words.
 */
function Feature({ art, text }: { art: number; text: string | undefined }) {
  return (
    <View style={styles.row}>
      <Illustration source={art} size={36} />
      <Text typography="p2" style={styles.fill}>
        {text}
      </Text>
    </View>
  )
}

/**
 * `fill` gives text the width left beside a fixed-size picture, so long copy wraps instead of
 * pushing the picture out. `flexWrap` with `flexGrow` lets the two buttons share a row, or take a
 * full row each when their titles are too long.
 */
const styles = StyleSheet.create({
  header: { padding: spacings.standard, backgroundColor: colors.primary },
  content: { gap: spacings.xSmall, paddingTop: spacings.standard },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
  fill: { flex: 1 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.tiny },
  button: { flexGrow: 1 },
})
