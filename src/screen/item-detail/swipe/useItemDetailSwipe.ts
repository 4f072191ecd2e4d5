import { useEffect, useState } from 'react'
import { useWindowDimensions } from 'react-native'
import { useSharedValue, withSpring } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { useSidewaysPan } from '@/core/ui/photos/useSidewaysPan'
import { useIsScreenReaderEnabled } from '@/util/useIsScreenReaderEnabled'
import { start } from '../itemDetailSlice'
import { adjacentIndexOf, followedTranslation, indexAfterRelease } from './swipeSteps'

const OVERSHOOT_CLAMPING = { overshootClamping: true }
// The photos and sideways lists begin sooner, and so keep their drags.
const SLOP = 20

export function useExperimentalSwipeBetweenListings() {
  const hasScreenReader = useIsScreenReaderEnabled()
  return useExperiment('app-listing-scroll') === BaseExperimentVariant.EXPERIMENT && !hasScreenReader
}

/** The items stand side by side; `position` is the index, with its fraction during a swipe, that the window shows. */
export function useItemDetailSwipe() {
  const { width } = useWindowDimensions()
  const { itemIds, args } = useItemDetailContext().itemDetailState
  const showItem = useShowItem()
  const place = { index: itemIds.indexOf(args.itemId), count: itemIds.length }
  const [adjacentIndex, setAdjacentIndex] = useState<number>()
  const reportedIndex = useSharedValue<number | undefined>(undefined)
  const position = useSharedValue(place.index)
  const phase = useSharedValue<'resting' | 'dragging' | 'completing'>('resting')

  // Only once the new item is drawn may the next drag count from it.
  useEffect(() => {
    position.set(place.index)
    phase.set('resting')
  }, [place.index, position, phase])

  const uncover = (adjacent: number | undefined) => {
    'worklet'
    if (adjacent === reportedIndex.get()) return
    reportedIndex.set(adjacent)
    scheduleOnRN(setAdjacentIndex, adjacent)
  }

  const gesture = useSidewaysPan({
    enabled: useExperimentalSwipeBetweenListings(),
    slop: SLOP,
    onStart: () => {
      'worklet'
      if (phase.get() === 'resting') phase.set('dragging')
    },
    onMove: ({ translationX }) => {
      'worklet'
      if (phase.get() !== 'dragging') return
      position.set(place.index - followedTranslation(translationX, place) / width)
      uncover(adjacentIndexOf(translationX, place))
    },
    onEnd: ({ translationX, canceled }) => {
      'worklet'
      if (phase.get() !== 'dragging') return
      const target = canceled ? place.index : indexAfterRelease(translationX, place)
      const completes = target !== place.index
      phase.set(completes ? 'completing' : 'resting')
      position.set(
        withSpring(target, OVERSHOOT_CLAMPING, (hasFinished) => {
          'worklet'
          if (completes) scheduleOnRN(showItem, target)
          else if (hasFinished) uncover(undefined)
        }),
      )
    },
  })

  const pages = itemIds
    .map((itemId, index) => ({ itemId, index, isCurrentItem: index === place.index }))
    .filter(({ index, isCurrentItem }) => isCurrentItem || index === adjacentIndex)
  return { gesture, position, pages }
}

function useShowItem() {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { itemDetailState, itemDetailDispatch } = useItemDetailContext()

  return (index: number) => {
    const itemId = itemDetailState.itemIds[index]
    if (!itemId) return
    const state = { ...itemDetailState, args: { ...itemDetailState.args, itemId } }
    itemDetailDispatch(state)
    // `navigate` finds an open page by the item in its parameters.
    navigation.setParams({ itemId })
    dispatch(start(state))
  }
}
