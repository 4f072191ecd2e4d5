import type { api } from '../../src/schema/api.ts'

export type SettingName = keyof typeof api.NotificationSetting.Type

type Category = { title: string; showSMSFootnote?: boolean; topics: Record<string, SettingName[]> }

type Subject<Name = SettingName> = Name extends `Type_EMAIL_${infer Rest}` ? Rest : never

const pushAndEmail = (subject: Subject): SettingName[] => [`Type_PUSH_${subject}`, `Type_EMAIL_${subject}`]

export const CATEGORIES: Category[] = [
  {
    title: 'Orders',
    showSMSFootnote: true,
    topics: { 'Order updates': ['Type_PUSH_TRANSACTION', 'Type_SMS_TRANSACTION'] },
  },
  {
    title: 'Selling',
    topics: {
      'Likes on your items': pushAndEmail('LIKE'),
      'Offers from buyers': pushAndEmail('OFFER_FROM_BUYER'),
      'Messages from buyers': pushAndEmail('CHAT_FROM_BUYER'),
      'Comments on your items': pushAndEmail('NEW_ITEM_COMMENT'),
      'How your listings are doing': pushAndEmail('LISTING_PROGRESS'),
    },
  },
  {
    title: 'Buying',
    topics: {
      'Offers from sellers': pushAndEmail('OFFER_FROM_SELLER'),
      'Messages from sellers': pushAndEmail('CHAT_FROM_SELLER'),
      'Price drops on items you like': pushAndEmail('LIKED_PRICE_DROP'),
      'Price drops on items you viewed': pushAndEmail('VIEWED_PRICE_DROP'),
      'News about items you like': pushAndEmail('LIKED_ACTIVITY'),
      'New items in saved searches': pushAndEmail('SEARCH_NEW_ITEMS'),
      Recommendations: pushAndEmail('RECOMMENDATION'),
    },
  },
  {
    title: 'Community',
    topics: {
      'New followers': pushAndEmail('FOLLOW'),
      'New items from people you follow': pushAndEmail('FOLLOW_ITEMS'),
      'Direct messages': pushAndEmail('MESSAGE'),
      'Replies to your comments': pushAndEmail('COMMENT_REPLY'),
    },
  },
  {
    title: 'From Vendaro',
    topics: {
      Coupons: pushAndEmail('COUPON'),
      Promotions: pushAndEmail('PROMOTION'),
      News: pushAndEmail('NEWS'),
      'Daily picks': ['Type_PUSH_DAILY'],
    },
  },
]
