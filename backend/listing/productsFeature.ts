import { api } from '../../src/schema/api.ts'
import type { Database } from '../frame/database.ts'
import { notFound } from '../frame/refusal.ts'
import { type Feature, routeWithBody } from '../frame/routing.ts'
import { BRANDS, COLOR_CODES, COLORS } from '../master/attributes.ts'
import { photo } from '../pictures/addresses.ts'
import { findUpload } from '../pictures/uploads.ts'
import { attributesOf, PHONE_CATEGORY_ID, unlockedPhoneValueOf } from './itemFields.ts'
import { findItemByPhoto } from './photos.ts'

const PHONE_EMOJI = '1f4f1'

// Only phones have item-specific fields, which a product answers.
const PRODUCTS = [
  { skuId: 'nova-12', brand: 'Axiora', model: 'Nova 12', storage: '128 GB', color: 'Black', inches: 6.1 },
  { skuId: 'nova-14-pro', brand: 'Axiora', model: 'Nova 14 Pro', storage: '256 GB', color: 'Blue', inches: 6.7 },
  { skuId: 'pocket-mini', brand: 'Pixelund', model: 'Pocket Mini', storage: '64 GB', color: 'Pink', inches: 5.4 },
] as const

type Product = (typeof PRODUCTS)[number]

const titleOf = ({ brand, model }: Product) => `${brand} ${model}`
const idOf = (list: { id: number; name: string }[], name: string) => list.find((entry) => entry.name === name)?.id

function getProduct(skuId: string) {
  const product = PRODUCTS.find((entry) => entry.skuId === skuId)
  if (!product) throw notFound('We no longer know this product. Please enter its details yourself.')
  return product
}

/** Stands in for recognizing a product: any photo may show a phone, unless it is known as something else. */
function mayShowPhone(db: Database, photoId: string) {
  if (!findUpload(db, photoId)) return false
  return (findItemByPhoto(db, photoId)?.categoryId ?? PHONE_CATEGORY_ID) === PHONE_CATEGORY_ID
}

/** The catalog from which a seller can fill in a form. */
export const productsFeature: Feature = {
  routes: [
    routeWithBody(
      'POST /v1/tavrine/list_similar_skus',
      api.ListSimilarSkusRequest,
      api.ListSimilarSkusResponse,
      ({ db, url }, { photoId }) => ({
        similarSkus: (mayShowPhone(db, photoId) ? PRODUCTS : []).map((product) => {
          const nodeId = unlockedPhoneValueOf(product.storage) ?? ''
          const facts = Object.entries({ ...attributesOf(nodeId), Color: product.color })
          return new api.SimilarSku({
            skuId: product.skuId,
            nodeId,
            title: titleOf(product),
            imageUri: url(photo({ emoji: PHONE_EMOJI, paint: COLOR_CODES[product.color].slice(1) })),
            displayEntity: facts.map(([key, value], order) => new api.DisplayEntity({ key, value, order })),
          })
        }),
      }),
    ),
    routeWithBody(
      'POST /v1/tavrine/get_listing_detail',
      api.GetListingDetailRequest,
      api.GetListingDetailResponse,
      (_, { skuId }) => {
        const product = getProduct(skuId)
        return {
          title: titleOf(product),
          description: `${titleOf(product)} in ${product.color.toLowerCase()}, with a ${product.inches}-inch screen.`,
          categoryId: PHONE_CATEGORY_ID,
          brandId: idOf(BRANDS, product.brand),
          colorId: idOf(COLORS, product.color),
        }
      },
    ),
    routeWithBody(
      'POST /v1/tavrine/get_updated_item_name',
      api.GetUpdatedItemNameRequest,
      api.GetUpdatedItemNameResponse,
      (_, { skuId, nodeId }) => ({
        skuName: [titleOf(getProduct(skuId)), ...Object.values(attributesOf(nodeId))].join(', '),
      }),
    ),
  ],
}
