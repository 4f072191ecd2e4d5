import { useState } from 'react'
import { useAppDispatch } from '@/core/store/hooks'
import {
  public_profile_description_read_less_tap,
  public_profile_description_read_more_tap,
} from '@/core/user/profileEvents'
import type { TypographyKey } from '@/design'

export type ExpandableTextProps = { typography: TypographyKey; numberOfLines: number; children: string }

export function useExpansion() {
  const dispatch = useAppDispatch()
  const [isExpanded, setIsExpanded] = useState(false)

  function toggle() {
    dispatch(
      (isExpanded ? public_profile_description_read_less_tap : public_profile_description_read_more_tap).trackThunk(),
    )
    setIsExpanded(!isExpanded)
  }

  return { isExpanded, toggle }
}
