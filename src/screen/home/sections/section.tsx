import { type ComponentType, createElement, type ReactElement } from 'react'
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

export const oneRow = <Content,>(find: FindContent<Content>, getComponent: () => ComponentType<{ content: Content }>) =>
  rowsOf(find, (content) => [createElement(getComponent(), { key: 'body', content })])
