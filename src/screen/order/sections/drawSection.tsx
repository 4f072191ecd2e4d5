/*
 * Turns a component of the order page, a kind and an index, into the section to draw. The kind
 * picks an entry of the table, which picks one list of the contents, and the index picks the
 * element within that list. So a component with Kind_USER and index 1 draws the second of
 * userContents. To support a new kind, add an entry here.
 */
import type { ReactNode } from 'react'
import { Divider } from '@/design'
import { api } from '@/schema/api'
import { OrderStatusTimeline } from '../timeline/OrderStatusTimeline'
import { Cancel } from './Cancel'
import { CTAPurchaseWarranty } from './CTAPurchaseWarranty'
import { Info, Inquiry, OrderStatusText, Tier } from './Notices'
import { OrderStatusBanner } from './OrderStatusBanner'
import { OrderStatusOrder } from './OrderStatusOrder'
import { Shipping } from './Shipping'
import { SimilarItems } from './SimilarItems'
import { Summary } from './Summary'
import { User } from './User'

type Contents = api.OrderStatusContents

const { Kind } = api.OrderStatusComponent

/**
 * Pairs a list with the component that draws its elements. The shared type parameter makes the
 * compiler refuse a component whose content prop doesn't fit the list.
 */
const from =
  <Content,>(listOf: (contents: Contents) => Content[], Section: (props: { content: Content }) => ReactNode) =>
  (contents: Contents, index: number) => {
    // Past the end of the list this is undefined, which React draws as nothing.
    const content = listOf(contents)[index]
    return content && <Section content={content} />
  }

const SECTIONS: Record<number, (contents: Contents, index: number) => ReactNode> = {
  [Kind.Kind_TIMELINE]: from((all) => all.timelineContents, OrderStatusTimeline),
  [Kind.Kind_SHIPPING]: from((all) => all.shippingContents, Shipping),
  [Kind.Kind_USER]: from((all) => all.userContents, User),
  [Kind.Kind_SUMMARY]: from((all) => all.summaryContents, Summary),
  [Kind.Kind_CTA]: from((all) => all.ctaContents, CTAPurchaseWarranty),
  [Kind.Kind_INQUIRY]: from((all) => all.inquiryContents, Inquiry),
  [Kind.Kind_CANCEL]: from((all) => all.cancelContents, Cancel),
  [Kind.Kind_TIER]: from((all) => all.tierContents, Tier),
  // The divider has no content, so it ignores both arguments and is drawn whatever the index.
  [Kind.Kind_DIVIDER]: () => <Divider width="thick" />,
  [Kind.Kind_INFO]: from((all) => all.infoContents, Info),
  [Kind.Kind_ITEM_LIST]: from((all) => all.itemListContents, SimilarItems),
  [Kind.Kind_TEXT]: from((all) => all.textContents, OrderStatusText),
  [Kind.Kind_BANNER]: from((all) => all.bannerContents, OrderStatusBanner),
  [Kind.Kind_ORDER]: from((all) => all.orderContents, OrderStatusOrder),
}

/** Nothing for an unknown kind, or an index outside its list. */
export const drawSection = ({ kind, index }: api.OrderStatusComponent, contents: Contents) =>
  SECTIONS[kind]?.(contents, index)
