/*
 * Lets the user choose a paper size for shipping labels and saves it as a preference. The
 * selection shown is either the row pressed since the dialog opened or the option marked as
 * default. Saving closes the dialog and then posts that selection.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { setShippingLabelPaperSize } from '@/core/api/endpoints/shipping'
import { RadioRow } from '@/core/ui/RadioRow'
import { Dialog, DialogContent, Text, TextButton, useGrids } from '@/design'
import { api } from '@/schema/api'
import { useOrderStatusCriticalAction } from '../useOrderStatusCriticalAction'

type Props = {
  shippingLabelPaperSizeOptions: api.ShippingLabelPaperSizeOption[]
  visible: boolean
  onClose: () => void
}

export function ShippingLabelSizeSelectionDialog({ shippingLabelPaperSizeOptions: options, visible, onClose }: Props) {
  const { t } = useTranslation()
  const { margin } = useGrids()
  const runCriticalAction = useOrderStatusCriticalAction()
  const [chosen, setChosen] = useState<api.ShippingLabelPaperSize>()
  // `chosen` stays undefined until a row is pressed. With two options and the second marked as
  // default, the second is selected at first; pressing the first row then overrides it. With no
  // default and no press the result is undefined, which keeps the save button disabled.
  const shippingLabelPaperSize = chosen ?? options.find(({ isDefault }) => isDefault)?.paperSize

  // The request is built from this render's value, so clearing `chosen` when the dialog hides
  // cannot change what is posted.
  function save() {
    onClose()
    runCriticalAction({
      thunkAction: setShippingLabelPaperSize(new api.PostShippingLabelPreferenceRequest({ shippingLabelPaperSize })),
    })
  }

  const choices = () => (
    <View accessibilityRole="radiogroup" style={[styles.choices, { marginHorizontal: -margin }]}>
      {options.map(({ paperSize, title, description }) => (
        <RadioRow
          key={paperSize}
          isSelected={paperSize === shippingLabelPaperSize}
          onPress={() => setChosen(paperSize)}
        >
          <Text typography="h5">{title}</Text>
          <Text typography="p3" color="mediumGray">
            {description}
          </Text>
        </RadioRow>
      ))}
    </View>
  )

  // The choice is cleared once the modal has hidden, not when closing begins, so the selection
  // does not jump while the dialog is still in view. The next opening starts from the default
  // again.
  return (
    <Dialog isVisible={visible} onCloseButtonPress={onClose} onModalHide={() => setChosen(undefined)}>
      <DialogContent
        title={t('order-status:paper-size')}
        bodyText={choices}
        primaryButton={
          <TextButton
            kind="filledPrimary"
            title={t('common:save')}
            disabled={shippingLabelPaperSize === undefined}
            onPress={save}
          />
        }
      />
    </Dialog>
  )
}

const styles = StyleSheet.create({
  choices: { alignSelf: 'stretch' },
})
