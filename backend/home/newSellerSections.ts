import { api } from '../../src/schema/api.ts'
import { uniqBy } from '../../src/util/lists.ts'
import { linked, plain } from '../frame/texts.ts'
import { type ItemRow, selectItems } from '../items/items.ts'
import { templatesFor } from '../listing/templates.ts'
import { SCENE_SIZE, scene } from '../pictures/addresses.ts'
import { firstNameOf, type ReviewRow } from '../users/users.ts'
import type { Section } from './composePage.ts'
import { listingsOf } from './sellerSections.ts'
import { ON_SALE } from './taste.ts'

const FIRST_TARGET = 10_000
const REVIEWS = 6

const worthOf = (items: ItemRow[]) => items.reduce((sum, { price }) => sum + price, 0)

export const welcomePicture: Section = ({ url, append }) => {
  const { Button } = api.DesignSystem
  const content = new api.HomeImageContent({
    imageUrl: url(scene(['1f45f', '1f4f7', '1f4e6', '1f4b0'], 4)),
    imageWidth: SCENE_SIZE.width,
    imageHeight: SCENE_SIZE.height,
    primaryButton: new Button({
      title: 'Turn spare things into cash',
      style: Button.Style.Style_OUTLINED_PRIMARY,
      size: Button.Size.Size_SMALL,
    }),
    buttonAction: api.HomeImageContent.Action.LIST,
  })
  append('welcome', 'IMAGE', 'imageContents', content)
}

export const firstSaleSteps: Section = (page) => {
  const { db, userId, url } = page
  const { HomeStep } = api.HomeMultiStepContent
  const { COMPLETED, IN_PROGRESS, UPCOMING } = HomeStep.Status
  const hasBuyer = selectItems(db, 'WHERE sellerId = ? AND status = ?', userId, api.Item.Status.TRADING).length > 0
  const steps = [
    { isDone: userId !== undefined, description: plain('Create your free account.') },
    {
      isDone: hasBuyer || listingsOf(page).length > 0,
      description: linked(
        'Take a few photos and list an item. It costs nothing until it sells.',
        'list an item',
        url('/sell'),
      ),
    },
    { isDone: hasBuyer, description: plain('Answer questions and offers until somebody buys.') },
    { isDone: false, description: linked('Ship it, and get paid.', 'get paid', url('/help/article/91')) },
  ]
  const current = steps.findIndex(({ isDone }) => !isDone)
  const content = new api.HomeMultiStepContent({
    title: plain('Four steps to your first sale'),
    steps: steps.map(
      ({ isDone, description }, at) =>
        new HomeStep({
          name: plain(String(at + 1)),
          description,
          status: at === current ? IN_PROGRESS : isDone ? COMPLETED : UPCOMING,
        }),
    ),
  })
  page.append('first-sale', 'MULTI_STEP', 'multiStepContents', content)
}

export const listingProgress: Section = (page) => {
  const currentValue = worthOf(listingsOf(page))
  if (page.userId === undefined || currentValue >= FIRST_TARGET) return
  const content = new api.ProgressContent({
    title: 'Fill your first shelf',
    description: 'What your listings add up to',
    currentValue,
    targetValue: FIRST_TARGET,
    action: api.ProgressContent.Action.LIST,
    actionLabel: 'Add an item',
  })
  page.set('progress', 'PROGRESS_CONTENT', 'ProgressContent', content)
}

export const thingsToSell: Section = (page) => {
  const content = new api.HomeNewListerItemTemplateContent({ newListerItemTemplates: templatesFor(page) })
  page.set('things-to-sell', 'NEW_LISTER_ITEM_TEMPLATE', 'newListerOnboardingContent', content)
}

export const buyerVoices: Section = ({ db, set }) => {
  const latest = db.all<ReviewRow>(
    'SELECT * FROM reviews WHERE stars = 5 AND side = ? AND length(text) ORDER BY created DESC LIMIT 50',
    'seller',
  )
  const reviews = uniqBy(({ text }) => text, latest)
    .slice(0, REVIEWS)
    .map(
      ({ userId, authorId, text, stars, created }) =>
        new api.HomeStoreReview({
          title: `Bought from ${firstNameOf(db, userId)}`,
          content: text,
          rating: stars,
          posted: created,
          note: firstNameOf(db, authorId),
        }),
    )
  set(
    'reviews',
    'STORE_REVIEW',
    'storeReviewContent',
    new api.HomeStoreReviewContent({ title: 'What buyers say', reviews }),
  )
}

export const everythingListed: Section = ({ set }) => {
  const criteria = new api.SearchCriteria({ status: ON_SALE, sort: api.SearchCriteria.Sort.NEWEST })
  const content = new api.HomeTitleContent({ title: 'Need ideas?', subtitle: 'What others are selling', criteria })
  set('everything-listed', 'TITLE', 'titleContent', content)
}
