import type { ScreenEntry } from '@/core/navigation/screens'
import { SocialShareBottomSheet } from './SocialShareBottomSheet'

export const shareScreens: ScreenEntry[] = [
  { name: 'SocialShareBottomSheet', place: 'sheet', getComponent: () => SocialShareBottomSheet },
]
