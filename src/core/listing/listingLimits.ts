/**
 * Upper bounds for a listing's photos, texts and tags, and for onboarding showings.
 */
export const MAX_NUMBER_OF_LISTING_PHOTOS = 12
export const MAX_NAME_CHARS = 80
export const MAX_DESCRIPTION_CHARS = 1000
export const MAX_IMEI_CHARS = 20
export const MAX_NUM_OF_TAGS = 5
export const MAX_NUM_OF_CHARS_PER_HASHTAG = 25
export const MAX_ONBOARDING_SHOW_COUNT = 1
