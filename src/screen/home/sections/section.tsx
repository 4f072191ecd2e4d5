import type { ComponentType, ReactElement } from 'react'
import type { api } from '@/schema/api'

type Place = { contents: api.HomeContents; index: number; tab: api.HomeTab; itemsPerRow: number }

/** The rows of one component of a page, its header first; none where its content is missing. */
export type Section = (place: Place) => ReactElement[]

type FindContent<Content> = (contents: api.HomeContents, index: number) => Content | null | undefined

export const rowsOf =
  <Content,>(find: FindContent<Content>, toRows: (content: Content, place: Place) => ReactElement[]): Section =>
  (place) => {
    const content = find(place.contents, place.index)
    return content ? toRows(content, place) : []
  }

export const oneRow = <Content,>(find: FindContent<Content>, Component: ComponentType<{ content: Content }>) =>
  rowsOf(find, (content) => [<Component key="body" content={content} />])
