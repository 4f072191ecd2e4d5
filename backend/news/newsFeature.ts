/*
 * Answers a request for one news article with its title, date and body as styled text, or refuses
 * if the id is unknown.
 */
import { api } from '../../src/schema/api.ts'
import { notFound } from '../frame/refusal.ts'
import { type Feature, route } from '../frame/routing.ts'
import { linked, styled } from '../frame/texts.ts'
import { DAY, now } from '../frame/time.ts'
import { ARTICLES } from './articles.ts'

const { LinkAction } = api.News

export const newsFeature: Feature = {
  routes: [
    route('GET /v1/news/{newsId}', api.GetNewsResponse, ({ params, url }) => {
      const article = ARTICLES.find(({ id }) => id === params.newsId)
      if (!article) throw notFound('This article is no longer available.')

      // Links are looked up in the same joined text that becomes the body, so both must use this
      // one string.
      const text = article.paragraphs.join('\n\n')
      const links = Object.entries(article.links).flatMap(([words, path]) => linked(text, words, url(path)).links)
      // `now()` and DAY count seconds, while Date wants milliseconds. An article with `daysOld` 2
      // shows the date of two days ago.
      const date = new Date((now() - article.daysOld * DAY) * 1000).toLocaleDateString('en-US', { dateStyle: 'long' })
      return {
        news: new api.News({
          title: styled(article.title, 'H2'),
          createdTimestamp: styled(date, 'P3', 'MEDIUM_GRAY'),
          body: new api.AttributedString({ ...styled(text, 'P2'), links }),
          bodyLinkActions: links.map((link) => new LinkAction({ kind: LinkAction.Kind.Kind_WEB, url: link.url })),
        }),
      }
    }),
  ],
}
