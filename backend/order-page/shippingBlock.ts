import { api } from '../../src/schema/api.ts'
import { linked, plain, styled } from '../frame/texts.ts'
import { paperSizeOptionsOf } from '../labels/paperSizes.ts'
import { carrierNameOf } from '../labels/tracking.ts'
import { findShippingClass } from '../master/shipping.ts'
import { canExchangeLabel, payableClassIds } from '../orders/labels.ts'
import { formatMoment } from '../orders/orderTexts.ts'
import { returnAddressOf } from '../orders/returns.ts'
import { type AddressRow, defaultAddressOf } from '../places/addresses.ts'
import { findLocalPartner } from '../places/localPartners.ts'
import { nameAddress, type OrderView, smallButton, trackingUrlOf } from './orderView.ts'

const { CTAContent } = api.OrderStatusShippingContent
const { Dialog } = api.ShippingLabelCreation

const isBeforeShipment = ({ order }: OrderView) => order.state === 'paid' || order.state === 'ready'

/** What the buyer chose. The notes are for the driver, so the seller doesn't get them. */
function handOverText({ order: { local, created }, isSeller }: OrderView) {
  if (!local || isSeller) return undefined
  const way =
    local.receiveType === api.LocalReceiveType.IN_PERSON
      ? [
          'In person, at one of these times:',
          ...local.windows.map(({ from, to }) => formatMoment(created + from, created + to)),
        ]
      : ['Left at your door']
  return styled([...way, local.notes.replace(/\n+/g, '\n')].filter(Boolean).join('\n'), 'P3')
}

function carrierRow(view: OrderView) {
  const { order, isSeller } = view
  const { way, trackingNumber, trackingCarrier } = order
  const shippingClass = findShippingClass(order.shippingClassId)
  const name = {
    carrier: `${shippingClass?.name}${isSeller ? `, ${shippingClass?.description.toLowerCase()}` : ''}`,
    own: trackingCarrier ? carrierNameOf(trackingCarrier) : 'Shipped by the seller',
    local: `${findLocalPartner(order.localPartnerId)?.name}, local delivery`,
  }[way]
  const { LinkAction } = api.OrderStatusShippingClass
  const url = trackingUrlOf(view)
  return new api.OrderStatusShippingClass({
    shippingClassFormattedName: name,
    text: plain(name),
    subText: handOverText(view),
    isEditable: isSeller && canExchangeLabel(order) && isBeforeShipment(view),
    availableShippingClassIds: payableClassIds(order),
    ...(trackingNumber && {
      subText: linked(trackingNumber, trackingNumber, url),
      subTextLinkActions: [new LinkAction({ kind: LinkAction.Kind.Kind_WEB, url })],
    }),
  })
}

function labelCall({ order, isSeller, url }: OrderView) {
  const { ButtonAction, LinkAction } = CTAContent
  if (!isSeller && order.state === 'return_requested' && order.returnAddress) {
    return new CTAContent({
      title: 'Return label',
      text: plain('Can’t find our email?'),
      button: smallButton('Send again', 'FILLED_GRAY'),
      buttonAction: new ButtonAction({ kind: ButtonAction.Kind.Action_RETURN_RESEND }),
    })
  }
  if (!isSeller || order.way !== 'carrier') return undefined
  const paperSize = {
    text: linked('Set the paper size', 'Set the paper size', ''),
    linkActions: [new LinkAction({ kind: LinkAction.Kind.Kind_SET_LABEL_PAPER_SIZE })],
  }
  if (order.state === 'paid') {
    const buttonAction = new ButtonAction({ kind: ButtonAction.Kind.Action_URL, url: url('/help/article/334') })
    return new CTAContent({
      title: 'Label',
      ...paperSize,
      button: smallButton('Packing tips', 'FILLED_GRAY'),
      buttonAction,
    })
  }
  if (order.state !== 'ready') return undefined
  const buttonAction = new ButtonAction({ kind: ButtonAction.Kind.Action_CREATE_LABEL })
  return new CTAContent({
    title: 'Label',
    ...paperSize,
    button: smallButton('View label', 'FILLED_GRAY'),
    buttonAction,
  })
}

function labelCreation({ order }: OrderView) {
  if (order.state === 'ready') {
    const labelCreationWarning = styled('A new label replaces the one you have. Don’t use the old one.', 'P3')
    return new api.ShippingLabelCreation({ labelCreationWarning })
  }
  const { DialogAction } = Dialog
  const confirmationDialog = new Dialog({
    title: 'Create your label?',
    bodyText: 'The address that you ship from is printed on it. Make sure that your package isn’t too heavy for it.',
    primaryAction: new DialogAction({ title: 'Create label', kind: DialogAction.Kind.Kind_CREATE_LABEL }),
    secondaryAction: new DialogAction({ title: 'Go back', kind: DialogAction.Kind.Kind_BACK }),
  })
  return new api.ShippingLabelCreation({ confirmationDialog })
}

export function shippingBlock(view: OrderView) {
  const { db, order, isSeller, other } = view
  if (order.state === 'cancelled') return undefined
  const row = (
    title: string,
    address: AddressRow | null | undefined,
    fields?: { isEditable?: boolean; isCopyable?: boolean },
  ) => address && new api.OrderStatusDeliverAddress({ title, deliverAddressId: nameAddress(view, address), ...fields })

  // Until the seller has confirmed the return address, only they see it.
  const returnTo = isSeller && order.state === 'return_requested' ? returnAddressOf(db, order) : order.returnAddress
  if (returnTo) {
    // The address of a deleted account is no longer shown.
    if (!isSeller && other.isDeleted) return undefined
    const arrivalAddress = row('Return to', returnTo, { isCopyable: !isSeller })
    return new api.OrderStatusShippingContent({ title: 'Return', arrivalAddress, ctaContent: labelCall(view) })
  }
  // Until its label exists, the order follows the seller's default address.
  const sender = isSeller ? (order.senderAddress ?? defaultAddressOf(db, order.sellerId)) : undefined
  const hasLabel = isSeller && order.way === 'carrier' && isBeforeShipment(view)
  return new api.OrderStatusShippingContent({
    title: order.way === 'local' ? 'Delivery' : 'Shipping',
    departingAddress: row(order.way === 'local' ? 'Pick up at' : 'Ship from', sender, {
      isEditable: order.state === 'paid',
    }),
    // Only the driver needs a local buyer's address.
    arrivalAddress:
      isSeller && (order.way === 'local' || other.isDeleted)
        ? undefined
        : row('Deliver to', order.address, { isCopyable: isSeller && order.way === 'own' }),
    shippingClassInfo: carrierRow(view),
    ctaContent: labelCall(view),
    ...(hasLabel && {
      shippingLabelCreation: labelCreation(view),
      shippingLabelPaperSizeOptions: paperSizeOptionsOf(db, order.sellerId),
    }),
  })
}
