/**
 * Holds the news articles as plain data, which the news route looks up by `id` and turns into
 * styled text. An article keeps its age in days instead of a date, so it looks equally old
 * whenever it is opened. Its links are kept apart from the paragraphs and are tied to them only by
 * their words.
 */
type Article = {
  id: string
  title: string
  teaser: string
  drawing: string
  daysOld: number
  /**
   * Joined with a blank line between them before the links are looked up.
   */
  paragraphs: string[]
  /** Words of the text, in its order, and the page that each opens. */
  links: Record<string, string>
}

/**
 * Ids must be unique, as the lookup takes the first match. Whoever rewords a paragraph has to
 * reword the keys of `links` too: “buyer protection” in article 2 stands in its last paragraph
 * letter for letter.
 */
export const ARTICLES: Article[] = [
  {
    id: '1',
    title: 'Furniture now comes to your door',
    teaser: 'Furniture, delivered',
    drawing: 'spot-truck',
    daysOld: 2,
    paragraphs: [
      'A sofa never fit in a package. Now it doesn’t have to: in more and more cities, a local driver picks up furniture at the seller’s door and brings it to yours.',
      'Look for “Local” under the price. You see the delivery fee before you pay, and the seller chooses a pickup time right after.',
      'Read how local delivery works, or find out how to sell your own furniture.',
    ],
    links: { 'how local delivery works': '/help/article/500', 'sell your own furniture': '/sell/local-furniture' },
  },
  {
    id: '2',
    title: 'Three habits that keep every deal safe',
    teaser: 'Keep deals safe',
    drawing: 'spot-shield',
    daysOld: 9,
    paragraphs: [
      'Pay in the app unless you meet in person. We hold the money until the order is complete, and we can only help with orders that we can see.',
      'Keep the chat here, too. Nobody from Vendaro will ever ask for your password or a sign-in code.',
      'Check the item before you rate. If it isn’t as described, buyer protection gets you your money back.',
    ],
    links: { 'buyer protection': '/help/article/235' },
  },
  {
    id: '3',
    title: 'Buy more from one seller, pay for shipping once',
    teaser: 'Pay for shipping once',
    drawing: 'spot-parcel',
    daysOld: 23,
    paragraphs: [
      'Found two things in one shop? Put both in your cart, and they travel in one package.',
      'You can also make one offer for the whole bundle. Our guide to bundles has the details.',
    ],
    links: { 'guide to bundles': '/help/topics/listing/guides/how-to-bundle-on-vendaro' },
  },
]
