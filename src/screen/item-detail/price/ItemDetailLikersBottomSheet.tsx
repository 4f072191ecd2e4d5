/*
 * Lists the people who liked an item in a bottom sheet, with the date of each like and a mark on
 * those who follow the viewer. The item's id comes from the route and the likers from the store;
 * nothing here asks for them, so the sheet shows what the store holds. A press on a row leaves the
 * sheet and then opens that person's profile.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { DateFormat, useDateTimeFormat } from '@/core/format/dateTimeHooks'
import { makeSelectItemLikers, useItemSelector } from '@/core/item/itemSelectors'
import { openRoute } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { BottomSheetFlatList } from '@/core/ui/sheet/BottomSheetFlatList'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { Avatar } from '@/core/user/Avatar'
import { LabelChip, ListItem, PlatformPressable, spacings, Text, testIDs } from '@/design'
import type { api } from '@/schema/api'

export function ItemDetailLikersBottomSheet() {
  const { t } = useTranslation()
  const { itemId } = useAppRouteParams('ItemDetailLikersBottomSheet')
  const likers = useItemSelector(makeSelectItemLikers, itemId)

  // A like can come without its user. It then keeps its place in the data, with its index as the
  // key, but draws no row.
  return (
    <BottomSheetScreen title={t('item-detail:people-who-liked-your-item')} dynamicContentHeight expandable>
      <BottomSheetFlatList<api.LikeDetail>
        data={likers}
        keyExtractor={({ user }, index) => user?.id ?? String(index)}
        renderItem={({ item }) => (item.user ? <LikerItem liker={item} user={item.user} /> : null)}
      />
    </BottomSheetScreen>
  )
}

function LikerItem({ liker, user }: { liker: api.LikeDetail; user: api.User }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { formatDate } = useDateTimeFormat()

  function openProfile() {
    // The sheet is a route of its own, so it is left first and the profile opens after that
    // navigation. In the other order, goBack would take away the profile instead of the sheet.
    navigation.goBack()
    runAfterNavigation(() => openRoute('PublicProfile', { userId: user.id }))
  }

  return (
    <PlatformPressable
      testID={testIDs.itemDetailScreen.peopleWhoLikedYourItemBottomeSheet.liker.ID}
      onPress={openProfile}
    >
      <ListItem
        style={styles.row}
        startContent={<Avatar userId={user.id} userName={user.name} userPhotoUrl={user.photoUrl} />}
        bodyContent={
          <>
            <View style={styles.nameLine}>
              <Text typography="h5" numberOfLines={1} style={styles.name}>
                {user.name}
              </Text>
              {liker.followsYou && (
                <LabelChip kind="general" title={t('item-detail:follows-you')} style={styles.chip} />
              )}
            </View>
            <Text typography="p2" color="mediumGray">
              {formatDate(liker.created * 1000, DateFormat.DATE)}
            </Text>
          </>
        }
      />
    </PlatformPressable>
  )
}

/**
 * A name wider than the line shrinks and is cut, and the chip wraps to the line below.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: spacings.tiny },
  nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacings.tiny },
  name: { flexShrink: 1 },
  chip: { alignSelf: 'center' },
})
