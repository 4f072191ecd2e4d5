/*
 * Presents the seller of an item with a profile section, followed by the service banners that the
 * content message brings along. The seller is found through the stored item, while the buyer is
 * the current user. Taps on the message button and on the profile are reported from here; the
 * section itself gets all the ids it works with as props.
 */
import { useTranslation } from 'react-i18next'
import { View } from 'react-native'
import { item_message_seller_tap, item_seller_tap } from '@/core/item/itemEvents'
import { makeSelectItem, useItemSelector } from '@/core/item/itemSelectors'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { UserSection } from '@/core/user/UserSection'
import { api } from '@/schema/api'
import { ItemDetailServiceBanner } from './ItemDetailServiceBanner'

export function ItemDetailSellerInfo({ content }: { content: api.ItemDetailSellerInfoContent }) {
  const { itemId, canSendMessage, banners } = content
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const buyerId = useAppSelector(selectCurrentUserID)
  const sellerId = useItemSelector(makeSelectItem, itemId)?.sellerId
  // Until the item is in the store there is no seller id, and the banners wait with the profile.
  if (!sellerId) return null

  return (
    <View>
      <UserSection
        title={t('item-detail:meet-the-seller')}
        userId={sellerId}
        itemId={itemId}
        buyerId={buyerId}
        chatSource={api.TrackRequest.ChatSource.CHAT_SOURCE_ITEM_DETAIL_SELLER_PROFILE}
        canSendMessage={canSendMessage}
        showSales
        onMessagePress={() => dispatch(item_message_seller_tap.trackThunk({ itemId }))}
        onProfilePress={() => dispatch(item_seller_tap.trackThunk({ itemId }))}
      />
      {banners.map((banner, index) => (
        <ItemDetailServiceBanner key={index} content={banner} />
      ))}
    </View>
  )
}
