import { FlatList, Pressable, ScrollView } from 'react-native'
import { BrazeHeaderBanner } from '@/core/content-cards/BrazeHeaderBanner'
import { ItemTilePressable } from '@/core/item/tile/ItemTilePressable'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { Still } from '@/core/ui/Still'
import { SectionTitle, TextButton } from '@/design'
import { api } from '@/schema/api'
import { HomeHorizontalItemList } from './sections/HomeHorizontalItemList'
import { sectionKinds } from './sections/sectionKinds'

/** Modules and message classes are set up at their first use. Naming them here has that done while the page travels. */
export const warmUpPreview = () => [
  [api.HomeResponse, api.HomeContents, api.HomeItemListContent, api.DataSet, api.Item, api.User, api.AttributedString],
  [Still, sectionKinds, BrazeHeaderBanner, HomeHorizontalItemList, ItemTilePressable, useDeepLinking],
  [FlatList, ScrollView, Pressable, SectionTitle, TextButton],
]
