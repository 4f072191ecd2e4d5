/*
 * Stacks the overview rows, the tags, the description and the share and report buttons of an item.
 * The content message brings the flags, while the description is read from the store by item id.
 * The description block leaves itself out when it has no text, whereas the row of buttons is
 * switched on by the parent. Asking for more details passes through the buyer login before the
 * chat opens, and a tap on share is tracked before the share flow starts.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useItemDetailContext } from '@/core/item/ItemDetailContext'
import { item_detail_social_share_main_tap } from '@/core/item/itemEvents'
import { makeIsBundle, makeSelectItemDetails, useItemSelector } from '@/core/item/itemSelectors'
import { useLoginAsBuyer } from '@/core/item/useLoginAsBuyer'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch } from '@/core/store/hooks'
import { ListDivider, SectionTitle, spacings, Text, TextButton } from '@/design'
import { api } from '@/schema/api'
import { useItemActions } from '../hooks/useItemActions'
import { useOpenShare } from '../hooks/useOpenShare'
import { ItemDetailItemDetailsBodyWrapper } from './ItemDetailItemDetailsBodyWrapper'
import { ItemDetailOverview } from './ItemDetailOverview'
import { ItemDetailTags } from './ItemDetailTags'

export function ItemDetailItemDetails({ content }: { content: api.ItemDetailItemDetailsContent }) {
  const { itemId, canAskForMoreDetails, canReport, shareUrl } = content
  return (
    <View>
      <ItemDetailOverview content={content} />
      <ItemDetailTags itemId={itemId} />
      <ItemDetailDescription itemId={itemId} canAskForMoreDetails={canAskForMoreDetails} />
      {(canReport || shareUrl !== '') && <ItemDetailShareReport itemId={itemId} canReport={canReport} />}
    </View>
  )
}

function ItemDetailDescription({ itemId, canAskForMoreDetails }: { itemId: string; canAskForMoreDetails: boolean }) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const loginAsBuyer = useLoginAsBuyer()
  const itemDetailStateId = useItemDetailContext().itemDetailState.id
  const description = useItemSelector(makeSelectItemDetails, itemId)?.description
  // Missing details and an empty text are treated alike: the title, the divider and the button for
  // asking go as well, even if canAskForMoreDetails is true. The return has to stay below the
  // hooks, since React needs the same hooks to run on every render.
  if (!description) return null

  const chatSource = api.TrackRequest.ChatSource.CHAT_SOURCE_DESCRIPTION
  // Navigation sits in the callback because the chat needs the guest id that loginAsBuyer passes
  // to it. push puts a new chat screen on the stack instead of going back to an open one.
  const ask = () =>
    loginAsBuyer(itemId, (guestId) => navigation.push('Chat', { chatSource, guestId, itemId, itemDetailStateId }))

  return (
    <>
      <SectionTitle title={t('common:description')} />
      <ItemDetailItemDetailsBodyWrapper style={styles.description}>
        <Text typography="p2" selectable>
          {description}
        </Text>
        {canAskForMoreDetails && (
          <TextButton
            kind="text"
            size="small"
            omitPadding
            title={t('item-detail:ask-for-more-details')}
            style={styles.ask}
            onPress={ask}
          />
        )}
      </ItemDetailItemDetailsBodyWrapper>
      <ListDivider />
    </>
  )
}

function ItemDetailShareReport({ itemId, canReport }: { itemId: string; canReport: boolean }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const share = useOpenShare(itemId)
  const { report } = useItemActions(itemId)
  const isBundle = useItemSelector(makeIsBundle, itemId)

  function pressShare() {
    dispatch(item_detail_social_share_main_tap.trackThunk({ itemId, tapSource: 'below_payments' }))
    share()
  }

  return (
    <ItemDetailItemDetailsBodyWrapper style={styles.buttons}>
      {!isBundle && (
        <TextButton
          kind="textSubtle"
          iconKind="share_24"
          title={t('common:share')}
          style={styles.button}
          onPress={pressShare}
        />
      )}
      {canReport && (
        <TextButton
          kind="textSubtle"
          iconKind="flag_24"
          title={t('common:report')}
          style={styles.button}
          onPress={report}
        />
      )}
    </ItemDetailItemDetailsBodyWrapper>
  )
}

/**
 * With flex 1 the two buttons share the row equally, and a single one, such as report for a
 * bundle, takes its full width.
 */
const styles = StyleSheet.create({
  description: { gap: spacings.xxSmall, paddingTop: spacings.micro, paddingBottom: spacings.xSmall },
  ask: { alignSelf: 'flex-start' },
  buttons: { flexDirection: 'row', paddingVertical: spacings.micro },
  button: { flex: 1 },
})
