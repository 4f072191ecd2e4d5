import { useCallback, useEffect, useMemo, useState } from 'react'
import { getFeaturedPage } from '@/core/api/endpoints/featuredPage'
import { toFriendlyErrorMessage } from '@/core/api/errorResult'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { useScreenErrorHandling } from '@/core/ui/useScreenErrorHandling'
import { featured_page_item_tap, featured_page_more_tap, featured_page_view } from './featuredPageEvents'
import { makeSections } from './makeSections'

export function useFeaturedPage(id: string) {
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const data = useAppSelector((state) => state.featuredPage.featured[id]?.data)
  const isFetching = useAppSelector((state) => state.featuredPage.featured[id]?.isFetching ?? true)
  const [errorMessage, setErrorMessage] = useState<string>()

  const load = useCallback(async () => {
    setErrorMessage(undefined)
    const action = await dispatch(getFeaturedPage({ id }))
    if (getFeaturedPage.fulfilled.match(action)) {
      const componentIds = action.payload.layout?.components.map((component) => component.id) ?? []
      dispatch(featured_page_view.trackThunk({ id, componentIds }))
    } else if (!action.meta.aborted) {
      setErrorMessage(toFriendlyErrorMessage(action.payload))
    }
  }, [id, dispatch])

  useEffect(() => void load(), [load])

  useEffect(() => {
    if (data) navigation.setOptions({ title: data.title })
  }, [data, navigation])

  const sections = useMemo(() => {
    const page = { id, pageTitle: data?.title ?? '' }
    return makeSections(data, {
      trackItemTap: (tap) => dispatch(featured_page_item_tap.trackThunk({ ...page, ...tap })),
      trackMoreTap: (tap) => dispatch(featured_page_more_tap.trackThunk({ ...page, ...tap })),
    })
  }, [id, data, dispatch])

  const { errorScreenOverlay } = useScreenErrorHandling({
    errorMessage,
    isLoading: isFetching,
    isEmpty: !data,
    onRefresh: load,
  })

  return { sections, hasPage: data !== undefined, isFetching, errorScreenOverlay, load }
}
