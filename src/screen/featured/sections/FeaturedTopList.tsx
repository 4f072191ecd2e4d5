import { StyleSheet } from 'react-native'
import { PillRows } from '@/core/ui/PillRows'
import { colors, PlatformPressable, spacings, Text } from '@/design'
import { api } from '@/schema/api'
import { splitArray } from '@/util/lists'
import { useOpenSearch } from './useOpenSearch'

const PILLS_PER_ROW = 4

export function FeaturedTopList({
  content,
  trackItemTap,
}: {
  content: api.HomeTopSearchContent
  trackItemTap: () => void
}) {
  const openSearch = useOpenSearch(trackItemTap, 'navigate')
  return (
    <PillRows
      rows={splitArray(content.keywords, PILLS_PER_ROW)}
      renderPill={({ displayName, criteria }, position) =>
        criteria && (
          <PlatformPressable
            key={position}
            style={styles.pill}
            onPress={() => openSearch(new api.SearchCriteria(criteria))}
          >
            <Text typography="p2">{displayName}</Text>
          </PlatformPressable>
        )
      }
    />
  )
}

const styles = StyleSheet.create({
  pill: {
    justifyContent: 'center',
    minHeight: 44,
    paddingHorizontal: spacings.xSmall,
    borderRadius: spacings.standard,
    overflow: 'hidden',
    backgroundColor: colors.paperWhite,
  },
})
