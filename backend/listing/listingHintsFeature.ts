import { api } from '../../src/schema/api.ts'
import { uniqBy } from '../../src/util/lists.ts'
import { byFrequency } from '../frame/byFrequency.ts'
import type { Database } from '../frame/database.ts'
import { paginate } from '../frame/paging.ts'
import { badInput, notFound } from '../frame/refusal.ts'
import { type Feature, route, routeWithBody } from '../frame/routing.ts'
import { countHashtags, normalizeHashtag } from '../items/hashtags.ts'
import { type ItemRow, publicItems } from '../items/items.ts'
import { wordsOf } from '../items/textMatch.ts'
import { BRANDS } from '../master/attributes.ts'
import { CATEGORIES, categoryPath, childCategories } from '../master/categories.ts'
import { answersOfField, answersUpTo, firstFieldOf, imeiFaultOf, PHONE_CATEGORY_ID } from './itemFields.ts'
import { findItemByPhoto } from './photos.ts'

const MAX_TITLES = 8
const MAX_CATEGORIES = 6
const MAX_BRANDS = 5
const MAX_HASHTAGS = 30
const MAX_VALUES = 50

const listed = (db: Database) => [...publicItems(db).values()]

/** Listed titles that have a word for each word begun. */
function suggestTitles(db: Database, keyword: string) {
  const typed = wordsOf(keyword)
  const fits = ({ name }: ItemRow) => typed.every((start) => wordsOf(name).some((word) => word.startsWith(start)))
  return typed.length === 0 ? [] : uniqBy(({ name }) => name, listed(db).filter(fits)).slice(0, MAX_TITLES)
}

/** By the words of their paths, of which a category's own name counts most. */
function suggestCategories(title: string) {
  const words = new Set(wordsOf(title).filter((word) => word !== 'and'))
  const hitsIn = (name: string) => wordsOf(name).filter((word) => words.has(word)).length
  return CATEGORIES.filter(({ id }) => childCategories(id).length === 0)
    .map(({ id, name }) => ({
      id,
      score:
        2 * hitsIn(name) +
        hitsIn(
          categoryPath(id)
            .map(({ name }) => name)
            .join(' '),
        ),
    }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .slice(0, MAX_CATEGORIES)
    .map(({ id }) => id)
}

/** Those that the title names, then the commonest of the category. */
function suggestBrands(db: Database, title: string, categoryId: number) {
  const words = new Set(wordsOf(title))
  const named = BRANDS.filter(({ name }) => wordsOf(name).every((word) => words.has(word))).map(({ id }) => id)
  const inCategory = listed(db).filter((item) => categoryPath(item.categoryId).some(({ id }) => id === categoryId))
  const usual = byFrequency(inCategory.map(({ brandId }) => brandId).filter(Boolean)).map(([id]) => id)
  return [...new Set([...named, ...usual])].slice(0, MAX_BRANDS)
}

/** What helps a seller to fill in the form. */
export const listingHintsFeature: Feature = {
  routes: [
    route('GET /v1/suggest/title', api.KeywordSuggestionResponse, ({ db, query }) => ({
      keywords: suggestTitles(db, query.get('keyword') ?? '').map(
        ({ name, metadataValueId }) => new api.SuggestedKeyword({ keyword: name, valueId: metadataValueId }),
      ),
    })),

    route('GET /v1/suggest/categories', api.CategorySuggestionResponse, ({ query }) => ({
      categoryIds: suggestCategories(query.get('name') ?? ''),
    })),

    route('GET /v1/suggest/brands', api.BrandsSuggestionResponse, ({ db, query }) => ({
      brandIds: suggestBrands(db, query.get('name') ?? '', Number(query.get('categoryId'))),
    })),

    route('GET /v1/suggest/hashtags', api.SuggestHashtagsResponse, ({ db, query }) => {
      const start = normalizeHashtag(query.get('keyword') ?? '')
      const limit = Math.min(Number(query.get('limit')) || MAX_HASHTAGS, MAX_HASHTAGS)
      const found = [...countHashtags(db)].filter(([hashtag]) => start && hashtag.startsWith(start)).slice(0, limit)
      return {
        suggestedHashtags: found.map(([hashtag, itemCount]) => new api.SuggestedHashtag({ hashtag, itemCount })),
      }
    }),

    routeWithBody(
      'POST /v1/mldiscovery/listing/resko',
      api.ReskoSuggestRequest,
      api.ReskoSuggestResponse,
      ({ db }, request) => {
        const found = findItemByPhoto(db, request.photoId)
        if (!found) return {}
        const { name, categoryId, brandId, colorId } = found
        const item = new api.SellItem({ name, categoryId, brandId, colorId })
        return { item, isCategoryConfident: true, isBrandConfident: brandId !== 0 }
      },
    ),

    routeWithBody(
      'POST /v1/metadata/search',
      api.SearchCustomItemFieldsRequest,
      api.SearchCustomItemFieldsResponse,
      ({ db }, { criteria, limit, startKey }) => {
        const answers = answersOfField(criteria?.fieldId || firstFieldOf(criteria?.categoryId ?? 0)?.id)
        const { rows, next } = paginate(db, {
          list: `values of ${answers[0]?.field.id}`,
          token: startKey,
          filter: criteria?.keyword.toLowerCase() ?? '',
          size: limit > 0 ? Math.min(limit, MAX_VALUES) : MAX_VALUES,
          rows: (keyword) => answers.filter(({ value }) => value.name.toLowerCase().includes(keyword)),
          keyOf: (answer) => [answers.indexOf(answer)],
        })
        const valuesWithNextField = rows.map(
          ({ value, nextField }) => new api.SearchCustomItemFieldsResponse.ValueWithNextField({ value, nextField }),
        )
        return { field: answers[0]?.field, valuesWithNextField, nextKey: next || '0' }
      },
    ),

    routeWithBody(
      'POST /v1/metadata/get_by_value_id',
      api.PostCustomItemFieldsByValueIDRequest,
      api.PostCustomItemFieldsByValueIDResponse,
      (_, { valueId }) => {
        const metadata = answersUpTo(valueId).map(({ field, value }) => new api.FieldValue({ field, value }))
        if (metadata.length === 0) throw notFound('There is no such detail.')
        return { metadata, treeDetail: new api.TreeDetail({ categoryId: PHONE_CATEGORY_ID }) }
      },
    ),

    routeWithBody(
      'POST /v1/imei/capture_check',
      api.ShouldCaptureImeiRequest,
      api.ShouldCaptureImeiResponse,
      (_, request) => {
        const isPhone = request.categoryId === PHONE_CATEGORY_ID
        return { capture: isPhone, shouldShow: isPhone }
      },
    ),

    routeWithBody('POST /v1/imei/validate', api.ValidateImeiRequest, api.Empty, (_, { imei }) => {
      const fault = imeiFaultOf(imei)
      if (fault) throw badInput(fault)
      return {}
    }),
  ],
}
