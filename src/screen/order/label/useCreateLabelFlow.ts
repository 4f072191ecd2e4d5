import { printLabel } from '@/core/api/endpoints/shipping'
import { getShippingSizeInfo } from '@/core/item/itemDelivery'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { useDialog } from '@/design'
import { api } from '@/schema/api'
import { senderOf } from '../orderStatusSlice'
import { useOrder } from '../useOrder'
import { useOrderStatusCriticalAction } from '../useOrderStatusCriticalAction'

type LabelRequest = {
  /** Without it the order's own class is meant. */
  printLabelActionData?: { shippingClassId: number; onPrintLabelActionDispatchComplete: () => void }
  confirmationDialog?: api.ShippingLabelCreation.Dialog | null
}

export function useCreateLabelFlow() {
  const navigation = useAppNavigation()
  // The app's dialog, since the order's page can lie under the class screen.
  const { showDialog } = useDialog()
  const { itemId, orderId, order } = useOrder()
  const runCriticalAction = useOrderStatusCriticalAction()

  async function create({ printLabelActionData: choice }: LabelRequest) {
    const isCreated = await runCriticalAction({
      thunkAction: printLabel({
        data: new api.PostShippingLabelPrintRequest({ orderId, shippingClassId: choice?.shippingClassId }),
        address: order && senderOf(order),
      }),
      onSuccess: choice?.onPrintLabelActionDispatchComplete,
    })
    if (isCreated && navigation.isFocused()) navigation.push('ShippingQRCode', { itemId, isQrCode: false })
  }

  function initiateCreateLabelFlow(request: LabelRequest) {
    if (!request.confirmationDialog) return void create(request)
    const { title, bodyText, primaryAction, secondaryAction } = request.confirmationDialog
    const { Kind_CREATE_LABEL } = api.ShippingLabelCreation.Dialog.DialogAction.Kind
    const toButton = (action: typeof primaryAction) =>
      action ? { title: action.title, onPress: () => action.kind === Kind_CREATE_LABEL && create(request) } : undefined
    showDialog({
      title,
      bodyText,
      primaryButtonProps: toButton(primaryAction),
      secondaryButtonProps: toButton(secondaryAction),
    })
  }

  return { initiateCreateLabelFlow }
}

type LabelChange = {
  suggestedShippingClassIds: number[]
  availableShippingClassIds: number[]
  shippingLabelCreation?: api.ShippingLabelCreation | null
}

/** Opens the package and class screens; the class that is saved there becomes the order's label. */
export function useChangeLabel() {
  const navigation = useAppNavigation()
  const { itemId } = useOrder()
  const { initiateCreateLabelFlow } = useCreateLabelFlow()
  const detail = useAppSelector((state) => state.entity.itemDetails[itemId])

  return ({ suggestedShippingClassIds, availableShippingClassIds, shippingLabelCreation }: LabelChange) => {
    const { weight, dimensions } = getShippingSizeInfo(detail)
    const onSaveAction = ({ shippingClassId, onComplete }: { shippingClassId: number; onComplete: () => void }) =>
      initiateCreateLabelFlow({
        printLabelActionData: { shippingClassId, onPrintLabelActionDispatchComplete: onComplete },
        confirmationDialog: shippingLabelCreation?.confirmationDialog,
      })
    const labelCreationWarning = shippingLabelCreation?.labelCreationWarning ?? undefined
    navigation.push('StandardShippingSizeEdit', {
      id: itemId,
      weight,
      dimensions,
      shippingPayerId: detail?.shippingPayerId || api.ShippingPayer.Id.SELLER,
      suggestedShippingClassIds,
      isShippingTevi: false,
      orderStatus: { itemId, availableShippingClassIds, labelCreationWarning, onSaveAction },
    })
  }
}
