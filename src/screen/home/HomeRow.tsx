import { memo, useMemo } from 'react'
import { Boundary } from '@/core/ui/Boundary'
import type { api } from '@/schema/api'
import { HomeComponentTrackingContext } from './hooks/useHomeComponentTracking'
import type { SectionRow } from './hooks/useSections'

type Props = { tab: api.HomeTab; row: SectionRow }

export const HomeRow = memo(function HomeRow({ tab, row: { componentIndex, element } }: Props) {
  const tracking = useMemo(() => ({ tab, componentIndex }), [tab, componentIndex])
  return (
    <HomeComponentTrackingContext value={tracking}>
      <Boundary resetKey={element}>{element}</Boundary>
    </HomeComponentTrackingContext>
  )
})
