import { type ComponentProps, use, useCallback, useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { ListingContext } from '@/core/listing/listingContext'
import { useAppDispatch } from '@/core/store/hooks'
import { colors, IconButton, PopoverMode, PopoverPlacement, spacings, Text, Tooltip } from '@/design'
import { sell_shipping_size_requirements_view, sell_shipping_size_restriction_close_tap } from '../listingEvents'
import { setEnvelopeSizeGuideToolTipHasBeenViewed } from './shippingOperations'

type Props = Required<Pick<ComponentProps<typeof Tooltip>, 'from' | 'isVisible'>>

const TIMEOUT_MS = 30_000

/** Only its own close button ends it for good. */
export function ListingEnvelopeSizeGuideToolTip({ from, isVisible }: Props) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const id = use(ListingContext)?.id
  const [mayShow, setMayShow] = useState(true)
  const hide = useCallback(() => setMayShow(false), [])
  const isShown = isVisible && mayShow

  useEffect(() => {
    if (isShown) dispatch(sell_shipping_size_requirements_view.trackThunk({ id }))
  }, [dispatch, id, isShown])

  function closeForGood() {
    dispatch(sell_shipping_size_restriction_close_tap.trackThunk({ id }))
    dispatch(setEnvelopeSizeGuideToolTipHasBeenViewed())
    hide()
  }

  const body = (
    <View style={styles.body}>
      <Text typography="p3" color="white" style={styles.text}>
        {t('listing:usps-first-class-size-guide.fc-tool-tip-message')}
      </Text>
      <IconButton
        type={{ name: 'iconOnly', size: 'small' }}
        iconKind="close_16"
        iconColor={colors.white}
        accessibilityLabel={t('listing:usps-first-class-size-guide.close-tool-tip')}
        onPress={closeForGood}
      />
    </View>
  )
  return (
    <Tooltip
      isVisible={isShown}
      from={from}
      body={body}
      timeout={TIMEOUT_MS}
      placement={PopoverPlacement.BOTTOM}
      mode={PopoverMode.RN_MODAL}
      onRequestClose={hide}
    />
  )
}

const styles = StyleSheet.create({
  body: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
  text: { maxWidth: 240, flexShrink: 1 },
})
