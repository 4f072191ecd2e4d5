import { useCallback, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { RadioRow } from '@/core/ui/RadioRow'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { AttributedString, colors, IconButton, PopoverMode, PopoverPlacement, spacings, Text, Tooltip } from '@/design'
import { api } from '@/schema/api'
import * as events from '../listingEvents'
import { fetchShippingState } from '../operations/deliveryOperations'
import { selectForm } from '../state/listingSelectors'

const Method = api.ListingDeliveryMethodType

const EVENTS = new Map<number, typeof events.sell_shipping_option_standard_select_tap>([
  [Method.LISTING_DELIVERY_METHOD_TYPE_STANDARD, events.sell_shipping_option_standard_select_tap],
  [Method.LISTING_DELIVERY_METHOD_TYPE_LOCAL, events.sell_shipping_option_local_select_tap],
  [Method.LISTING_DELIVERY_METHOD_TYPE_STANDARD_AND_LOCAL, events.sell_shipping_option_local_and_standard_select_tap],
  [Method.LISTING_DELIVERY_METHOD_TYPE_TEVI, events.sell_shipping_option_tevi_select_tap],
])

export function ListingEditDeliveryMethodBottomSheet() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { listingId: id } = useAppRouteParams('ListingEditDeliveryMethodBottomSheet')
  const methods = useAppSelector((state) => selectForm(state, { id })?.deliveryFieldState?.deliveryMethods)

  function choose(selectedDeliveryMethod: api.ListingDeliveryMethodType) {
    const event = EVENTS.get(selectedDeliveryMethod)
    if (event) dispatch(event.trackThunk({ id }))
    const operation = api.ListingUserOperationType.LISTING_USER_OPERATION_SELECT_DELIVERY_METHOD
    dispatch(fetchShippingState({ id, operation, selectedDeliveryMethod }))
    navigation.goBack()
  }

  return (
    <BottomSheetScreen title={methods?.modalTitle ?? ''} dynamicContentHeight>
      <BottomSheetScrollView noHorizontalPadding noTopPadding style={styles.options}>
        {methods?.deliveryMethodOptions.map((option) => (
          <Option key={option.type} id={id} option={option} onPress={() => choose(option.type)} />
        ))}
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

type OptionProps = { id: string; option: api.ListingDeliveryMethodOption; onPress: () => void }

function Option({ id, option, onPress }: OptionProps) {
  const { type, isSelected, recommendLabel, title, description, subDescription } = option
  const hasHelp = recommendLabel !== '' && type === Method.LISTING_DELIVERY_METHOD_TYPE_LOCAL
  return (
    <RadioRow isSelected={isSelected} end={hasHelp && <LocalHelp id={id} />} onPress={onPress}>
      {recommendLabel !== '' && (
        <Text typography="h7" color="primary">
          {recommendLabel}
        </Text>
      )}
      <Text typography="h5">{title}</Text>
      <Text typography="p3" color="mediumGray">
        {description}
      </Text>
      {subDescription && <AttributedString value={subDescription} typography="p3" color="mediumGray" />}
    </RadioRow>
  )
}

function LocalHelp({ id }: { id: string }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const anchor = useRef(null)
  const [isOpen, setIsOpen] = useState(false)
  const close = useCallback(() => setIsOpen(false), [])

  function open() {
    dispatch(events.sell_shipping_option_tooltip_tap.trackThunk({ id }))
    setIsOpen(true)
  }

  return (
    <View ref={anchor} collapsable={false}>
      <IconButton
        type={{ name: 'iconOnly', size: 'small' }}
        iconKind="help_outline_16"
        iconColor={colors.mediumGray}
        accessibilityLabel={t('accessibility:local-delivery-tooltip')}
        onPress={open}
      />
      <Tooltip
        isVisible={isOpen}
        from={anchor}
        body={t('listing:local-recommended-tool-tip-body')}
        placement={PopoverPlacement.TOP}
        mode={PopoverMode.RN_MODAL}
        onRequestClose={close}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  options: { paddingTop: spacings.tiny },
})
