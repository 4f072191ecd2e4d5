import { useTranslation } from 'react-i18next'
import { Image, StyleSheet } from 'react-native'
import { fetchShippingLabel } from '@/core/api/endpoints/shipping'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { useToast } from '@/core/ui/toast/useToast'
import { Illustration, Text, TextButton } from '@/design'
import parcelArt from '@/design/art/spot-parcel.svg'
import { shareFile } from '@/platform/shareFile'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { useBusyAction } from '@/util/useBusyAction'
import { OrderOver } from '../OrderOver'
import { isOrderOver, selectLabel } from '../orderStatusSlice'
import { useOrder } from '../useOrder'

export function ShippingQRCodeScreen() {
  const { isQrCode } = useAppRouteParams('ShippingQRCode')
  const { orderId } = useOrder()
  const request = new api.GetShippingLabelRequest({ orderId, qrCode: isQrCode })
  const label = useLoadable({
    select: (state) => selectLabel(state, request),
    load: () => fetchShippingLabel(request),
  })

  if (isOrderOver(label.failure)) return <OrderOver message={label.failure.message} />
  return (
    <LoadableView loadable={label}>{(data) => <Label label={data} kind={isQrCode ? 'code' : 'label'} />}</LoadableView>
  )
}

function Label({ label, kind }: { label: api.GetShippingLabelResponse; kind: 'code' | 'label' }) {
  const { labelImage: base64, contentType: type, labelFileName: name } = label
  const { t } = useTranslation()
  const { showToast } = useToast()
  const { run } = useBusyAction()

  const share = () =>
    shareFile({ name, type, base64 }).catch((error) => {
      Logger.warn(error)
      showToast(t('common:generic-error-toast'))
    })

  return (
    <FormScreen
      contentStyle={styles.content}
      footer={<TextButton kind="filledPrimary" title={t(`order-status:${kind}.share`)} onPress={() => run(share)} />}
    >
      <Text typography="p2" style={styles.hint}>
        {t(`order-status:${kind}.hint`)}
      </Text>
      {type === 'application/pdf' ? (
        // No picture to draw here: the button opens it.
        <Illustration source={parcelArt} style={styles.drawing} />
      ) : (
        <Image
          source={{ uri: `data:${type};base64,${base64}` }}
          accessibilityLabel={t(`order-status:${kind}.picture`)}
          resizeMode="contain"
          style={styles.picture}
        />
      )}
    </FormScreen>
  )
}

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  hint: { textAlign: 'center' },
  picture: { flexGrow: 1, minHeight: 320 },
  drawing: { margin: 'auto', width: 140, height: 140 },
})
