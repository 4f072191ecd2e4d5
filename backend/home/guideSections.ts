import { api } from '../../src/schema/api.ts'
import { plain, styled } from '../frame/texts.ts'
import { savedDraftsOf } from '../listing/drafts.ts'
import { PROCESSING_FEE, SELLING_FEE_PERCENT } from '../money/money.ts'
import { art } from '../pictures/addresses.ts'
import { formatDollars } from '../wallet/wallet.ts'
import type { Section } from './composePage.ts'

const LISTING_GUIDE = '/help/topics/listing/guides/creating-a-listing'
const PACKING_GUIDE = '/help/article/334'
const PAYMENT_GUIDE = '/help/article/91'
const FEES_GUIDE = '/help/article/169'

const TIPS = [
  ['Photos', 'Daylight and a plain wall beat any filter.', 'Take better photos', 'spot-camera', LISTING_GUIDE],
  ['Price', 'Leave a little room, so you can say yes to an offer.', 'How offers work', 'spot-tag', '/help/article/327'],
  ['Packing', 'Shake the box. If nothing moves, it’s ready.', 'How to pack', 'spot-parcel', PACKING_GUIDE],
  ['Payout', 'Spend your balance here, or send it to your bank.', 'See your balance', 'spot-coins', '/balance'],
] as const

const STAGES = [
  ['List it', 'A few photos and a price. Most things take two minutes.', 'How to list', 'sell-photo', LISTING_GUIDE],
  ['Ship it', 'We send you a prepaid label. Pack the item and drop it off.', 'How to ship', 'sell-ship', PACKING_GUIDE],
  ['Get paid', 'You’re paid once the order is complete.', 'How payouts work', 'sell-earn', PAYMENT_GUIDE],
] as const

const FEES = `${SELLING_FEE_PERCENT}% plus ${formatDollars(PROCESSING_FEE)}`
const QUESTIONS = [
  ['Fees', 'What does selling cost?', `Listing is free. When an item sells, we keep ${FEES}.`, FEES_GUIDE],
  ['Shipping', 'Who pays for shipping?', 'You choose for each item: the buyer, or you.', '/help/article/479'],
  ['Rules', 'What can I sell?', 'Almost anything that is yours, legal, and safe to send.', '/help/article/68'],
] as const

export const sellingTips: Section = ({ url, set }) => {
  const homeTips = TIPS.map(
    ([title, description, ctaMessage, drawing, path]) =>
      new api.HomeTips({
        title,
        description,
        ctaMessage,
        iconUrl: url(art(drawing)),
        link: url(path),
        backgroundColor: api.DesignSystem.Color.Color_PAPER_WHITE,
      }),
  )
  set('tips', 'TIPS', 'tipsContent', new api.HomeTipsContent({ title: 'Sell faster', homeTips }))
}

export const sellingMadeEasy: Section = ({ url, append }) => {
  const tiles = STAGES.map(
    ([heading, description, ctaText, drawing, path]) =>
      new api.HomeTile({
        heading: plain(heading),
        description: plain(description),
        ctaText,
        iconUrl: url(art(drawing)),
        link: url(path),
      }),
  )
  const style = api.HomeTileContent.Style.EXTENDED
  append(
    'how-it-works',
    'TILE',
    'tileContents',
    new api.HomeTileContent({ style, title: plain('How it works'), tiles }),
  )
}

export const sellingQuestions: Section = ({ url, append }) => {
  const faqs = QUESTIONS.map(
    ([header, question, answer, path]) =>
      new api.HomeFaqContent.Faq({
        header: plain(header),
        question: plain(question),
        answer: plain(answer),
        link: url(path),
      }),
  )
  append('questions', 'FAQ', 'faqContents', new api.HomeFaqContent({ title: plain('Good to know'), faqs }))
}

export const draftsReminder: Section = ({ db, userId, append }) => {
  if (savedDraftsOf(db, userId).length === 0) return
  const content = new api.HomeCtaTextContent({
    action: api.HomeCtaTextContent.Action.VIEW_DRAFTS,
    attributedString: styled('Started a listing earlier? Open your drafts', 'H6', 'PRIMARY'),
  })
  append('drafts', 'CTA_TEXT', 'ctaTextContents', content)
}

export const sellFurniture: Section = ({ url, append }) => {
  const content = new api.HomeDecoratedCtaContent({
    header: plain('Too big to ship?'),
    description: plain('Local drivers pick up sofas, chairs, and beds at your door. See how it works.'),
    link: url('/sell/local-furniture'),
  })
  append('furniture', 'DECORATED_CTA', 'decoratedCtaContents', content)
}
