import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { calculateWeightInOunces } from '@/core/delivery/weights'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { Illustration, spacings, Text, TextButton } from '@/design'
import parcelArt from '@/design/art/parcel-size.svg'
import { useBusyAction } from '@/util/useBusyAction'
import { toDimensions } from '../packageInput'
import { useFetchShippingClasses, useShippingRecord } from '../shippingHooks'
import { SizeFields, SizeHelpLine } from './PackageFields'

/** The sizes stay here until their rates have come. */
export function StandardShippingDimensionInputBottomSheet() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const params = useAppRouteParams('StandardShippingDimensionInputBottomSheet')
  const packageInfo = useShippingRecord(params.id)?.packageInfo
  const fetchClasses = useFetchShippingClasses({ ...params, dispatchedFromShippingClassSelection: true })
  const [dimensions, setDimensions] = useState(() => toDimensions(packageInfo?.dimensions ?? {}))
  const { isBusy, run } = useBusyAction()

  const confirm = () =>
    run(async () => {
      const hasCome = packageInfo && (await fetchClasses(calculateWeightInOunces(packageInfo.weightInput), dimensions))
      if (hasCome && navigation.isFocused()) navigation.goBack()
    })

  const isComplete = Object.values(dimensions).every((inches) => inches > 0)
  return (
    <BottomSheetScreen
      title={t('shipping:dimension-sheet.title')}
      dynamicContentHeight
      isLoading={isBusy}
      footer={
        <TextButton
          kind="filledPrimary"
          title={t('shipping:dimension-sheet.confirm')}
          disabled={!isComplete}
          onPress={confirm}
        />
      }
    >
      <BottomSheetScrollView noTopPadding keyboardShouldPersistTaps="handled" style={styles.content}>
        <Text typography="p3" color="mediumGray" style={styles.subtitle}>
          {t('shipping:dimension-sheet.subtitle')}
        </Text>
        <Illustration source={parcelArt} style={styles.art} />
        <SizeFields dimensions={dimensions} onChange={(key, value) => setDimensions({ ...dimensions, [key]: value })} />
        <SizeHelpLine />
      </BottomSheetScrollView>
    </BottomSheetScreen>
  )
}

const styles = StyleSheet.create({
  content: { gap: spacings.xSmall, paddingTop: spacings.tiny },
  subtitle: { textAlign: 'center' },
  art: { alignSelf: 'center', width: 200, height: 140 },
})
