import { api } from '../../src/schema/api.ts'
import { linked } from '../frame/texts.ts'
import { goalOf } from '../goals/goals.ts'
import { queryItems } from '../items/itemQuery.ts'
import { selectItems } from '../items/items.ts'
import { categoryPath } from '../master/categories.ts'
import { sumOf, W9_LIMIT } from '../money/money.ts'
import { completedSales } from '../orders/orders.ts'
import { art } from '../pictures/addresses.ts'
import { getUser } from '../users/users.ts'
import { balanceOf, formatDollars } from '../wallet/wallet.ts'
import type { Page, Section } from './composePage.ts'
import { groupOf, largestGroups, oneOfEachKind, SOLD } from './taste.ts'

const { Button, Color } = api.DesignSystem
const LISTINGS = 12
const WANTED_GROUPS = 8
const COLLAGE_PHOTOS = 3

/** For sellers without an identity check: a hint from half the limit on, then a demand. */
export const taxNotice: Section = ({ db, userId, url, append }) => {
  const sales = completedSales(db, userId).reduce((sum, { price }) => sum + price, 0)
  if (userId === undefined || sales < W9_LIMIT / 2 || getUser(db, userId).isIdentityVerified) return

  const { Kind, Icon, LinkAction, ButtonAction } = api.HomeNoticeBannerContent
  const isRequired = sales >= W9_LIMIT
  const helpUrl = url('/help/article/476')
  const body = `We need a W-9 form from everyone who sells ${formatDollars(W9_LIMIT)} or more. You’re at ${formatDollars(sales)}. Learn why`
  const content = new api.HomeNoticeBannerContent({
    kind: isRequired ? Kind.Kind_W9_REQUIRED : Kind.Kind_W9,
    title: isRequired ? 'We need your tax details' : 'Add your tax details early',
    body: linked(body, 'Learn why', helpUrl),
    linkActions: [new LinkAction({ kind: LinkAction.Kind.Kind_WEB, url: helpUrl })],
    buttons: [
      new Button({ title: 'Open the tax center', style: Button.Style.Style_TEXT, size: Button.Size.Size_SMALL }),
    ],
    buttonActions: [new ButtonAction({ kind: ButtonAction.Kind.Action_URL, url: url('/mypage/taxcenter') })],
    backgroundColor: Color.Color_PRIMARY_HIGHLIGHT,
    icons: [new Icon({ iconType: Icon.IconType.IconType_TITLE, imageUrl: url(art('spot-id')) })],
  })
  append('tax-notice', 'NOTICE_BANNER', 'noticeBannerContents', content)
}

export const sellerFigures: Section = ({ db, userId, set }) => {
  const { Kind, Format } = api.HomeUserBalanceItem
  const { Type } = api.HomeUserBalanceItemList
  const amount = (kind: api.HomeUserBalanceItem.Kind, text: string, value: number) =>
    new api.HomeUserBalanceItem({ kind, text, value, valueFormat: Format.CURRENCY })

  const sales = completedSales(db, userId)
  const earned = sumOf(sales, ({ earnings }) => earnings)
  const balance = new api.HomeUserBalanceItemList({
    itemType: Type.BALANCE,
    mainItem: amount(Kind.Kind_BALANCE, 'Balance', balanceOf(db, userId)),
    subItem: amount(Kind.Kind_TOTAL_EARNINGS, 'earned so far', earned),
  })

  const goal = goalOf(db, userId)
  const second = goal
    ? new api.HomeUserBalanceItemList({ itemType: Type.GOALS, goalsItem: toGoalsItem(goal) })
    : new api.HomeUserBalanceItemList({
        itemType: Type.BALANCE,
        mainItem: amount(Kind.Kind_TOTAL_EARNINGS, 'Earnings', earned),
        subItem: new api.HomeUserBalanceItem({ kind: Kind.Kind_SALES_COUNT, text: 'sold', value: sales.length }),
      })
  set('figures', 'USER_BALANCE', 'userBalanceContent', new api.HomeUserBalanceContent({ lists: [balance, second] }))
}

const toGoalsItem = ({ id, title, isCompleted, ...goal }: NonNullable<ReturnType<typeof goalOf>>) =>
  new api.HomeUserGoalsItem({
    goalTitle: title,
    progressAmount: goal.progressAmount,
    targetAmount: goal.targetAmount,
    created: goal.created,
    completed: isCompleted ? id : undefined,
    ctaTitle: isCompleted ? 'Set a new goal' : 'Edit goal',
  })

export const listingsOf = ({ db, userId }: Page) =>
  selectItems(db, 'WHERE sellerId = ? AND status = ? ORDER BY id DESC', userId, api.Item.Status.ON_SALE)

export const yourListings: Section = (page) => {
  const itemIds = page.records.items(listingsOf(page).slice(0, LISTINGS))
  if (itemIds.length === 0) return
  const homeYourListings = itemIds.map((itemId) => new api.HomeYourListing({ itemId }))
  const content = new api.HomeYourListingsContent({ title: 'Your listings', homeYourListings })
  page.set('your-listings', 'YOUR_LISTINGS', 'yourListingsContent', content)
}

/** The groups whose items collect the most likes. */
export const wantedGroups: Section = ({ db, records, append }) => {
  const liked = queryItems(db, { sort: api.SearchCriteria.Sort.LIKES }).filter(({ likeCount }) => likeCount > 0)
  const items = largestGroups(liked, (item) => groupOf(item)?.id ?? 0, WANTED_GROUPS).map(([id, ofGroup]) => {
    const [department, group] = categoryPath(id)
    return new api.HomeSellItemGroup({
      displayName: group ? `${department?.name} · ${group.name}` : department?.name,
      displayItemIds: records.items([...new Set([...oneOfEachKind(ofGroup), ...ofGroup])].slice(0, COLLAGE_PHOTOS)),
      Criteria: new api.SearchCriteria({ categoryId: [id] }),
    })
  })
  append(
    'wanted',
    'SELL_ITEM_LIST',
    'sellItemLists',
    new api.HomeSellItemListContent({ title: 'Wanted right now', items }),
  )
}

export const everythingSold: Section = ({ set }) => {
  const criteria = new api.SearchCriteria({ status: SOLD, sort: api.SearchCriteria.Sort.RECENTLY_SOLD })
  const content = new api.HomeTitleContent({ title: 'Just sold', subtitle: 'Have one of these at home?', criteria })
  set('everything-sold', 'TITLE', 'titleContent', content)
}
