/*
 * Small checks on single parts of a listing form, which read the values they are given and change
 * nothing.
 */
import type { api } from '@/schema/api'
import type { ListingPhoto, ListingState } from './listingState'

const MIN_DESCRIPTION_WORDS = 5

/**
 * match() gives null for empty or blank text, which counts as 0. "Blue shoes, new" counts as 3,
 * too few for a description.
 */
const countWords = (text = '') => text.match(/\S+/g)?.length ?? 0

export const isTitleValid = (title: string) => title.length > 0

export const isDescriptionValid = (description: string) => countWords(description) >= MIN_DESCRIPTION_WORDS

/**
 * Photos still uploading count too, so isAnyPhotoUploading has to be asked separately.
 */
export const arePhotosValid = (photos: ListingPhoto[]) => photos.length > 0

export const isAnyPhotoUploading = (photos: ListingPhoto[]) => photos.some(({ state }) => state === 'uploading')

export const isIMEIValid = (
  value: string | null | undefined,
  { isRequired, validationError }: Omit<ListingState['imei'], 'shouldShow'>,
) => !isRequired || (!validationError && !!value)

/** The first required item-specific field without a value. */
export const findMissingField = (fieldValues: api.FieldValue[]) =>
  fieldValues.find(({ field, value }) => field?.required && !value)?.field ?? undefined

export const areMetadataSeedsReady = (seeds: { name: string; categoryId: number; brandId: number }) =>
  !!seeds.name && seeds.categoryId > 0 && seeds.brandId > 0
