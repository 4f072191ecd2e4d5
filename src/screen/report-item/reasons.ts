import ad from '@/design/art/report-ad.svg'
import adult from '@/design/art/report-adult.svg'
import fake from '@/design/art/report-fake.svg'
import gameAccount from '@/design/art/report-game-account.svg'
import grabBag from '@/design/art/report-grab-bag.svg'
import notInHand from '@/design/art/report-not-in-hand.svg'
import other from '@/design/art/report-other.svg'
import price from '@/design/art/report-price.svg'
import prohibited from '@/design/art/report-prohibited.svg'
import stolen from '@/design/art/report-stolen.svg'
import trade from '@/design/art/report-trade.svg'
import wrongDetails from '@/design/art/report-wrong-details.svg'

/** Stolen goods are reported through the help center, not from the app. */
export const STOLEN_GOODS = 1010

/** The ids are the support's; `ContactRequest.TypeId` has no names for 1014 to 1017. */
export const REPORT_ITEM_DATA = [
  { typeId: 1006, drawing: adult },
  { typeId: 1002, drawing: fake },
  { typeId: 1003, drawing: ad },
  { typeId: 1009, drawing: trade },
  { typeId: 1004, drawing: grabBag },
  { typeId: 1017, drawing: prohibited },
  { typeId: 1007, drawing: gameAccount },
  { typeId: STOLEN_GOODS, drawing: stolen },
  { typeId: 1014, drawing: notInHand },
  { typeId: 1015, drawing: price },
  { typeId: 1016, drawing: wrongDetails },
  { typeId: 1011, drawing: other },
] as const

export type ReportReason = (typeof REPORT_ITEM_DATA)[number]
