import type { ComponentType } from 'react'
import type { ScreenEntry } from '@/core/navigation/screens'
import { LikesScreen } from './LikesScreen'
import { MyLikesFilterBottomSheet } from './MyLikesFilterBottomSheet'

export function likesScreens(savedSearchesTab: ComponentType): ScreenEntry[] {
  const Likes = () => <LikesScreen savedSearchesTab={savedSearchesTab} />
  return [
    { name: 'Likes', place: 'LikesTab', component: Likes, options: { headerShown: false } },
    { name: 'MyLikesFilterBottomSheet', place: 'sheet', component: MyLikesFilterBottomSheet },
  ]
}
