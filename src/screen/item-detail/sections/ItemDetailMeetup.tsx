/*
 * Shows where a meetup would take place: a map image with an optional distance label, an optional
 * text on savings and an optional button. The content message supplies the looks and texts, but
 * the tap takes its item id and the state id from the item detail context, so the section has to
 * be rendered inside that context. A tap is tracked first and then leads to the chat, with the
 * meetup request named as the destination to open there.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { item_ask_to_pick_up_tap } from '@/core/item/itemEvents'
import { useNavigateToChat } from '@/core/item/useNavigateToChat'
import { useAppDispatch } from '@/core/store/hooks'
import {
  AttributedString,
  colors,
  fromAPIButton,
  fromAPIColor,
  Image,
  SectionTitle,
  spacings,
  Text,
  TextButton,
} from '@/design'
import { api } from '@/schema/api'
import { ItemDetailItemDetailsBodyWrapper } from './ItemDetailItemDetailsBodyWrapper'

export function ItemDetailMeetup({ content }: { content: api.ItemDetailMeetupContent }) {
  const { mapImageUrl, mapDecorationRectangle: distance, savingsText, button, isButtonDisabled } = content
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { navigateToChat } = useNavigateToChat()
  const { id, args } = useItemDetailContext().itemDetailState
  // The backend's button style is translated once. Without a usable result the button falls back
  // to outlinedPrimary and the default size, so a style this app can't map still gives a working
  // button.
  const look = button && fromAPIButton(button)

  // The item id is read from the screen's arguments, not from the content. The chat source tells
  // this entry apart from other ways into the same chat.
  function askToMeet() {
    dispatch(item_ask_to_pick_up_tap.trackThunk({ itemId: args.itemId }))
    navigateToChat({
      itemId: args.itemId,
      itemDetailContextId: id,
      chatSource: api.TrackRequest.ChatSource.CHAT_SOURCE_ITEM_DETAIL_ASK_TO_MEETUP,
      onOpenNavigationDestination: 'meetup-request',
    })
  }

  return (
    <View>
      <SectionTitle title={t('item-detail:meetup-title')} />
      <ItemDetailItemDetailsBodyWrapper style={styles.body}>
        <Image source={{ uri: mapImageUrl }} urlTemplate="none" style={styles.map}>
          {distance && (
            <Text
              typography="h6"
              color={fromAPIColor(distance.textColor) ?? 'white'}
              style={[
                styles.distance,
                { backgroundColor: colors[fromAPIColor(distance.backgroundColor) ?? 'darkGray'] },
              ]}
            >
              {distance.text}
            </Text>
          )}
        </Image>
        {savingsText && <AttributedString value={savingsText} typography="p2" />}
        {button && (
          <TextButton
            kind={look?.kind ?? 'outlinedPrimary'}
            size={look?.size}
            title={button.title}
            disabled={isButtonDisabled}
            onPress={askToMeet}
          />
        )}
      </ItemDetailItemDetailsBodyWrapper>
    </View>
  )
}

/**
 * The distance label lies over the top start corner of the map, and overflow hidden cuts it to the
 * map's rounded corner. The start edge follows the reading direction.
 */
const styles = StyleSheet.create({
  body: { gap: spacings.xxSmall, paddingTop: spacings.tiny, paddingBottom: spacings.standard },
  map: { height: 140, borderRadius: 4, overflow: 'hidden', backgroundColor: colors.ultraLightGray },
  distance: {
    position: 'absolute',
    top: 0,
    start: 0,
    paddingHorizontal: spacings.tiny,
    paddingVertical: spacings.nano,
  },
})
