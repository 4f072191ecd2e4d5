import type { ComponentType, ReactElement } from 'react'
import type { api } from '@/schema/api'

type Place = { index: number; tab: api.HomeTab; itemsPerRow: number }

/** The rows of one component of a page, its header first; none where its content is missing. */
export type Section = (all: api.HomeContents, place: Place) => ReactElement[] | null | undefined

export const oneRow = <Content,>(
  content: Content | null | undefined,
  Component: ComponentType<{ content: Content }>,
) => (content ? [<Component key="body" content={content} />] : [])
