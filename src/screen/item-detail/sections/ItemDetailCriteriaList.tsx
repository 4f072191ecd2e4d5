import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { BrandCriteria } from '@/core/master/brand/BrandCriteria'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { SectionTitle, spacings, TextButton, useGrids } from '@/design'
import { api } from '@/schema/api'
import { splitArray } from '@/util/lists'

const TILES_PER_COLUMN = 2
const GRID_COLUMNS_PER_TILE = 4

export function ItemDetailCriteriaList({ content }: { content: api.CriteriaListContent }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { margin, gutter, width } = useGrids()

  const search = (criteria: api.SearchCriteria | null) => () =>
    navigation.push('SearchResult', {
      criteria: criteria ?? new api.SearchCriteria(),
      searchType: api.TrackRequest.SearchType.SEARCH_SIMILAR_BROWSE,
    })

  return (
    <View>
      <SectionTitle
        title={content.title}
        option={
          <TextButton
            kind="text"
            size="small"
            omitPadding
            title={t('common:see-all')}
            onPress={search(content.searchCriteria)}
          />
        }
      />
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[styles.columns, { gap: gutter, paddingHorizontal: margin }]}
      >
        {splitArray(content.criteriaList, TILES_PER_COLUMN).map((tiles, column) => (
          <View key={column} style={{ gap: gutter }}>
            {tiles.map(({ title, coverPhotoUrl, searchCriteria }, row) => (
              <BrandCriteria
                key={row}
                name={title}
                imageSource={{ uri: coverPhotoUrl }}
                style={{ width: width(GRID_COLUMNS_PER_TILE) }}
                onPress={search(searchCriteria)}
              />
            ))}
          </View>
        ))}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  columns: { paddingTop: spacings.tiny, paddingBottom: spacings.xSmall },
})
