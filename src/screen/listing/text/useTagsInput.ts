import { useMemo, useState } from 'react'
import { useListingContext } from '@/core/listing/listingContext'
import { MAX_NUM_OF_CHARS_PER_HASHTAG } from '@/core/listing/listingLimits'
import { useAppDispatch } from '@/core/store/hooks'
import { useChangeTrackingEffect } from '@/util/useChangeTrackingEffect'
import { useListingForm } from '../hooks/useListingForm'
import { updateTags } from '../state/listingSlice'
import { limitTags, normalizeTags, tagsOf } from './hashtagText'

type OnArrival = (tags: string[]) => void

export const hasLongTag = (tags: string[]) => tags.some((tag) => tag.length > MAX_NUM_OF_CHARS_PER_HASHTAG)

function useHashtagInputParser(initialText: string) {
  const [inputTags, setInputTags] = useState(initialText)
  const parsedTags = useMemo(() => normalizeTags(inputTags), [inputTags])
  const tags = useMemo(() => tagsOf(parsedTags), [parsedTags])
  return { parsedTags, tags, setInputTags }
}

function useObserveEditInitialization(onArrival: OnArrival) {
  const tags = useListingForm((form) => form.sellItem.tags)
  const isFetching = useListingForm((form) => form.isFetchingSellItem)
  useChangeTrackingEffect((changes) => void (changes.isFetching?.[0] && onArrival(tags)), { isFetching })
}

// Every draft brings a token of its own, also the empty one.
function useObserveDraftInitialization(onArrival: OnArrival) {
  const tags = useListingForm((form) => form.sellItem.tags)
  const token = useListingForm((form) => form.exhibitToken)
  useChangeTrackingEffect((changes) => void (changes.token?.[0] && onArrival(tags)), { token })
}

/** The text of a tags field. It shows the form's tags, and only the seller's edits are written back. */
export function useTagsInput() {
  const dispatch = useAppDispatch()
  const { id } = useListingContext()
  const { parsedTags, tags, setInputTags } = useHashtagInputParser(
    useListingForm((form) => form.sellItem.tags.join(' ')),
  )
  const show: OnArrival = (arrived) => setInputTags(arrived.join(' '))
  useObserveEditInitialization(show)
  useObserveDraftInitialization(show)

  function onChangeText(typed: string) {
    const text = limitTags(typed.toLowerCase(), parsedTags)
    setInputTags(text)
    dispatch(updateTags({ id, tags: tagsOf(normalizeTags(text)) }))
  }

  return { parsedTags, tags, onChangeText }
}
