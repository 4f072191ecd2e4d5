import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { colors, Image, PHONE_WIDTH_NUM_COLS, SectionTitle, spacings, Text, TextButton, useGrids } from '@/design'
import { api } from '@/schema/api'
import { useOpenSearch } from './useOpenSearch'

type HeaderProps = { content: { imageUrl: string; description: string }; isSetApart?: boolean }

export function FeaturedHeader({ content, isSetApart }: HeaderProps) {
  const grids = useGrids()
  const width = grids.width(PHONE_WIDTH_NUM_COLS) + 2 * grids.margin
  return (
    <View style={[styles.header, isSetApart && styles.setApart, { width }]}>
      <Image source={{ uri: content.imageUrl }} urlTemplate="none" style={styles.picture} />
      {content.description !== '' && (
        <Text typography="p2" style={[styles.description, { marginHorizontal: grids.margin }]}>
          {content.description}
        </Text>
      )}
    </View>
  )
}

type ListHeaderProps = {
  itemList: api.HomeTitleContent | api.HomeItemListContent
  kind: api.HomeComponent.Kind
  trackMoreTap: () => void
}

export function ItemListSectionHeader({ itemList, kind, trackMoreTap }: ListHeaderProps) {
  const { t } = useTranslation()
  const openSearch = useOpenSearch(trackMoreTap)
  const label = t(kind === api.HomeComponent.Kind.TITLE ? 'common:refine' : 'common:see-all')
  return (
    <SectionTitle
      title={itemList.title}
      option={
        <TextButton kind="text" size="small" omitPadding title={label} onPress={() => openSearch(itemList.criteria)} />
      }
    />
  )
}

const styles = StyleSheet.create({
  header: { alignSelf: 'center' },
  setApart: { marginTop: spacings.standard },
  picture: { width: '100%', aspectRatio: 2.5, backgroundColor: colors.paperWhite },
  description: { marginTop: spacings.xSmall },
})
